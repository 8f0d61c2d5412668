export const doubleSeventhTexts = {
  goWish: '去许愿',
  giftList: '七夕礼单',
  featherTask: '{0}（添羽{1}）',
  feathers: '鹊羽满 {0} 就能打开',
};
