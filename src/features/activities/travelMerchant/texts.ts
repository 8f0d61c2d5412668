export const travelMerchantTexts = {
  t25: '行商收摊启程啦，过几天再来',
};
