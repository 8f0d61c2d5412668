/** Texts about flowers as gifts for friends' shops. */
export const flowersTexts = {
  w58: '{0}前送到了{1}',
  w59: '今天已经给她送过花了',
  w60: '今天送出的花够多了，明天再来吧',
  w65: '她的铺子里已经摆满了鲜花',
  eachFlower: '每朵{0}',
  flowerFree: '免费{0}朵',
  flowerOwned: '有{0}朵',
  giveFlower: '送花',
  givenToday: '今日已送',
  someonesShop: '{0}的铺子',
  noOpenShop: '她还有铺子没开张，开张的都摆满了花',
};
