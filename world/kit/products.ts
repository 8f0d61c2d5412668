/** What is sold for money. Payment here is a sandbox: nobody pays. */
export interface Product {
  readonly id: number;
  readonly payType: number;
  readonly name: string;
  readonly remark: string;
  readonly exchangeRate: number;
  readonly payConfig: {
    readonly rechargeId: number;
    readonly appProductId: string;
    readonly channelRechargeId: string;
    readonly price: number;
    readonly priceDiamond: number;
    readonly giftDiamond: number;
    readonly vipExp: number;
    readonly icon: string;
  };
}

/** Price, and the diamonds that come on top. */
const DIAMONDS = [
  [6, 6],
  [30, 30],
  [68, 80],
  [128, 180],
  [328, 560],
  [648, 1200],
] as const;

export const products: readonly Product[] = DIAMONDS.map(([price, giftDiamond], index) => ({
  id: index + 1,
  payType: 1,
  name: `${price * 10}钻石`,
  remark: `另送${giftDiamond}钻石`,
  exchangeRate: 10,
  payConfig: {
    rechargeId: index + 1,
    appProductId: `diamond${price}`,
    channelRechargeId: `diamond${price}`,
    price,
    priceDiamond: price * 10,
    giftDiamond,
    vipExp: price * 10,
    icon: `${index + 1}`,
  },
}));
