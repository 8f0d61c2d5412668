export const silkRoadTexts = {
  w263: '骆驼背上还有空位，这就走吗？',
  w97: '往{0}去，现在出发吗？',
  w269: ['叮当，叮当……', '商队在路上了'],
  w270: ['想去哪儿？', '点一座城就出发，点商队所在的城做买卖'],
  w108: '到{0}了！',

  // Market of a town, where the player buys and sells goods
  w105: '骆驼驮不下了',
  w262: '旅钱不够',
  w98: '现在没有能赚钱的货',
  w267: '现在卖会亏本，再等等吧',
  goodsLeft: '还有{0}件',
  w109: '现价',

  // Events on the road
  y67: '选一条路吧',
  y68: '原来每条路上都有惊喜',
  y70: '先猜大还是小',
  y71: '先选一位伙伴',
  y88: '没猜中，送你{0}',
  y89: '猜中了！赢得{0}',
  w214: '骰子已经落定了',
  w56: '要留些驼铃币，路上掷骰子用',

  // Automatic trade, in which the caravan travels from town to town
  c33: '停下',
  zz96: '脚力用完，商队歇下了',
  zz97: '你让商队停下了',
  w268: '脚力不够走下一程了',
  caravanHeld: '商队被拦下，歇一歇吧',

  // Weekly ranking by trade profit
  w27: '本周',
  w28: '上周',
};
