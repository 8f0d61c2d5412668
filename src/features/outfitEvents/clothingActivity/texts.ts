/** Texts of the outfit event whose shop sells boxes that contain tokens. */
export const clothingActivityTexts = {
  waresToOpen: '打开',
  giftOfCharge: '今日充值礼',
  ownedWares: '拥有',
  noWares: '一个也没有',
};
