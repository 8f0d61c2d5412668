/** Texts of the outfit event with VIP prices. */
export const vipClothingTexts = {
  exchangeSuit: '换整套',
  allExchanged: '华裳都换到手啦',
  vipPrice: '贵宾{0}级 ',
};
