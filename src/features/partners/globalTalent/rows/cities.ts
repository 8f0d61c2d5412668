import { items } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/** Writes the table of friendship levels. Run it with `npx tsx src/features/partners/globalTalent/rows/cities.ts`. */

/**
 * Friendship levels 1 to 5. `strengthLimit` is the number of gifts that a friend accepts per day. The level's reward
 * box contains `tokens` of the partner and `cores`, an upgrade item.
 */
const LEVELS = [
  { targetIntimacy: 0, strengthLimit: 3, tokens: 0, cores: 0 },
  { targetIntimacy: 100, strengthLimit: 3, tokens: 10, cores: 2 },
  { targetIntimacy: 300, strengthLimit: 4, tokens: 15, cores: 3 },
  { targetIntimacy: 600, strengthLimit: 4, tokens: 20, cores: 4 },
  { targetIntimacy: 1000, strengthLimit: 5, tokens: 30, cores: 5 },
];
const CORE = 200126;

type Words = readonly [thanks: string, answer?: string];

/** Texts after a gift, by friend and friendship level: the friend's thanks, and the player's answer, if any. */
const WORDS: Readonly<Record<number, readonly Words[]>> = {
  106: [
    ['给我的？正好缺一张能画画的纸。', '背面留给你画吧。'],
    ['你看，这张明信片上的桥，我昨天刚画过。'],
    ['下回一起去写生，我知道哪儿的晚霞最好。', '说定了，我带点心。'],
    ['我把你的来信都贴在画案前，一抬头就看见。'],
    ['新画的第一笔，想请你来落。', '那我可要好好想一想。'],
  ],
  109: [
    ['多谢惦记。这花色真好，我绣下来送你。'],
    ['针线篮里留了块帕子，是给你的。', '这么细的针脚，舍不得用呀。'],
    ['你一来，连线都听话些。'],
    ['娘说手艺不外传。可你不是外人。'],
    ['这件嫁衣的花样，我只给你一个人看过。', '我替你守着这个秘密。'],
  ],
  110: [
    ['有心了。近来天凉，记得添衣。', '先生也要记得按时吃饭。'],
    ['你的字比上月稳了，看来睡得不错。'],
    ['账本和药方，都怕马虎。你不马虎，很好。'],
    ['备了些润喉的糖，谈生意前含一颗。', '难怪最近嗓子这么好。'],
    ['行医多年，头一回盼着有人常来。'],
  ],
  116: [
    ['台下的花我收过许多，写字来的你是头一个。'],
    ['今晚的头一支曲子，唱给你听。', '那我坐第一排。'],
    ['散了场也别急着走，后台有热茶。'],
    ['他们听的是谢明珠，你听的是我。'],
    ['新曲子的名字，就用你信里的那句话。', '原来我也会写词。'],
  ],
  105: [
    ['呀，是岭北来的信！上头还有桂花香。'],
    ['我晒了陈皮，给你包一包带回去。', '铺子里又要香上好几天啦。'],
    ['山上的路我熟，下回带你去看云。'],
    ['阿爷说，药要慢慢熬，朋友要慢慢交。'],
    ['这株白芷是特意为你种的。', '我们一起等它开花。'],
  ],
  111: [
    ['明信片比电报有人情味。能登报吗？', '这一张可不行。'],
    ['今天的头条我压下了，先给你回信。'],
    ['谈判桌上别怕冷场，先开口的未必赢。'],
    ['我写过那么多人，写你的那篇总也不肯收笔。', '那就慢慢写，我不催稿。'],
    ['要是哪天办自己的报，第一份送到梅街。'],
  ],
  113: [
    ['……多谢。'],
    ['路上太平。你的信，没淋着雨。', '辛苦你一路护着。'],
    ['我话少，你别见怪。茶是热的。'],
    ['往后你的货走这条道，我亲自押。'],
    ['石头也会记得暖过它的人。', '你今天说了好多话呀。'],
  ],
  115: [
    ['草原风大，信竟没吹跑，是个好兆头。'],
    ['新挤的奶，暖着呢。喝了再走。', '能给铺子里的姑娘们也带一壶吗？'],
    ['这匹小马还没取名，你来取吧。'],
    ['冬天再长，有信来就不觉得冷。'],
    ['等雪化了，我赶着羊群去梅街看你。', '那整条街都要热闹起来了。'],
  ],
};

writeRows(
  'GlobalTalentLevelRef',
  Object.entries(WORDS).flatMap(([id, words]) =>
    LEVELS.map(({ targetIntimacy, strengthLimit, tokens, cores }, i) => ({
      refId: i + 1,
      talentRefId: Number(id),
      targetIntimacy,
      strengthLimit,
      levelReward: tokens > 0 ? items([300000 + Number(id), tokens], [CORE, cores]) : '',
      desc: words[i]![0],
      desc1: words[i]![1] ?? '',
    })),
  ),
);
