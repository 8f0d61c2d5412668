/** Texts of the contests in which players buy lamps and light them to gain score. */
export const limitTimeConsumeTexts = {
  p18: '灯火 ',
  p19: '灯缘 ',
  p507: '灯缘还不够，再去点几盏灯吧',
  lampScore: '每盏 +{0} 灯火',
  lampForSale: '灯火+{0} 剩余{1}',
  exchangesLeft: '可换 {0}',
  lampShop: '灯铺',
  ownLamps: '我的灯',
  lampScoreUnit: '灯火',
  noLamp: '手里没有灯了',
  buyLamp: '去灯铺',
  /** Label of lamps that are free for players who have paid enough today. */
  lampForCharge: '灯火+{0} 贵宾经验{1}',
  lampPeople: '掌柜榜',
  lampServers: '区服榜',
  /** Ends a shortened list of server names: "… and other servers take part". */
  y113: '…等区服同台',
} as const;
