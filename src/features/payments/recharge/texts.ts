export const rechargeTexts = {
  zz28: '温馨提示',
  zz29: '接下来会离开游戏去付款，付好后请回到梅街，货物马上就到。',
  zz30: '去付款',
  /** Shown if the payment service doesn't list the product. */
  p356: '这件商品暂时买不到，请稍后再试',
  orderUnderWay: '订单处理中',
  vipGain: '贵宾经验 +{0}',
} as const;
