/** Texts for the inside of the shops: furniture and partners. */
export const industryTexts = {
  m15: '+{0}/分钟',
  m16: '这里还没有开放，先扩建商铺吧',
  m24: '掌柜 {0} 级可购买',
  m25: '+{0}/分钟',
  m32: '要先买下同一处的前一件',
  p305: '购买成功',
  /** Names of the three kinds of furniture. Kinds count from 1, so index 0 is unused. */
  IndustryTypeTabName: ['', '雅致', '华美', '珍藏'],
  p266: '在职',
  p267: '席位已满，先请一位伙伴歇一歇吧',
  p268: '这位伙伴正在{0}忙着，要请过来吗',
  p285: '伙伴·',
  bestAreSeated: '最合适的伙伴已经在这里了',
  nobodyToSeat: '还没有空闲的伙伴',
  luckyCat: '招财猫',
  y49: '外埠',
};
