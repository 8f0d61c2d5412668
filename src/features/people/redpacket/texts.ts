export const redpacketTexts = {
  kk37: '今天还能抢 {0}/{1} 个',
  kk38: '今天的红包领够了',
  kk39: '街坊红包',
  kk40: '商会红包',
  kk41: '{0}发来的红包',
  p361: '剩余',
  takePackets: '抢红包',
  sendPackets: '发红包',
  packetRank: '慷慨榜',
} as const;
