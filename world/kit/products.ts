import { CmdPayType } from '#protocol/net';

/** A product that is sold for real money. This server only simulates payments. */
export interface Product {
  readonly id: number;
  /**
   * Default payment type of orders for this product. 0 for packs: several features sell them, so their orders must name
   * a payment type.
   */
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

/** Diamond packs: price in yuan, and number of diamonds that are added free of charge. */
const DIAMOND_PACKS = [
  [6, 6],
  [30, 30],
  [68, 80],
  [128, 180],
  [328, 560],
  [648, 1200],
] as const;

/** Prices of packs in yuan. All features that sell a pack at the same price share one product. */
const PACK_PRICES = [1, 3, 6, 12, 18, 30, 68, 98, 128, 198, 328, 648];
const FIRST_PACK_ID = 1000;

/** Prices in yuan of products with a fixed payment type, which their orders don't need to name. */
const SINGLE_FEATURE_PRODUCTS: readonly (readonly [payType: number, prices: readonly number[]])[] = [
  [CmdPayType.DoubleSeventhFestivalType, [30]],
  // Two fairs, each with tokens (6 yuan) and an investment plan (30 yuan)
  [CmdPayType.CyclicityActivityType, [6, 6]],
  [CmdPayType.CyclicityActivityInvestmentType, [30, 30]],
  [CmdPayType.HorsePetActivityType, [30, 68]],
  [CmdPayType.vipClothingActivityType, [30]],
  [CmdPayType.DynamicGrowFund, [68, 128]],
  [CmdPayType.FarmActivityType, [6]],
  // Paid passes for two seasons, 68 yuan each
  [CmdPayType.dynamicEasyPassAdvanced, [68, 68]],
  [CmdPayType.receptionType, [6, 30]],
  // Two observatory activities, each with a paid pass (68 yuan), a pack (30 yuan) and stars (6 yuan)
  [CmdPayType.observatoryType, [68, 30, 6, 68, 30, 6]],
];

const FIRST_DOUBLED_ID = 11;

/** VIP experience that a player gets for paying `price` yuan. */
export const vipExpFor = (price: number): number => price * 10;

function product(id: number, payType: number, price: number, diamonds = 0, gift = 0, icon = ''): Product {
  return {
    id,
    payType,
    name: diamonds ? `${diamonds}钻石` : `${price}元礼包`,
    remark: gift ? `另送${gift}钻石` : '',
    exchangeRate: 10,
    payConfig: {
      rechargeId: id,
      appProductId: `${diamonds ? 'diamond' : 'pack'}${price}`,
      channelRechargeId: `${id}`,
      price,
      priceDiamond: diamonds,
      giftDiamond: gift,
      vipExp: vipExpFor(price),
      icon,
    },
  };
}

export const products: readonly Product[] = [
  ...DIAMOND_PACKS.map(([price, gift], i) => product(i + 1, CmdPayType.Diamond, price, price * 10, gift, `${i + 1}`)),
  // Diamond packs that contain twice the diamonds. A player can buy each of them only once.
  ...DIAMOND_PACKS.map(([price], i) =>
    product(FIRST_DOUBLED_ID + i, CmdPayType.DoubleDiamond, price, price * 10, price * 10, `${i + 1}`),
  ),
  ...PACK_PRICES.map((price) => product(FIRST_PACK_ID + price, 0, price)),
  ...SINGLE_FEATURE_PRODUCTS.flatMap(([payType, prices]) =>
    prices.map((price, i) => product(10_000 + 100 * payType + i + 1, payType, price)),
  ),
];

export const productOf = (rechargeId: number): Product | undefined =>
  products.find(({ payConfig }) => payConfig.rechargeId === rechargeId);
