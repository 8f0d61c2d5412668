/** Product in the response of the payment service. `payConfig` is a `PayConfig` as JSON text. */
export interface ProductRow {
  readonly id: number;
  /** Default `CmdPayType` for orders of this product. */
  readonly payType: number;
  readonly name: string;
  readonly remark: string;
  readonly exchangeRate: number;
  readonly payConfig: string;
}

export interface PayConfig {
  /** Id of the product in the design tables and on the server. */
  readonly rechargeId: number;
  readonly appProductId: string;
  readonly channelRechargeId: string;
  readonly price: number;
  readonly priceDiamond: number;
  readonly giftDiamond?: number;
  readonly vipExp: number;
  readonly icon?: string;
  /** Text for the buy button, shown instead of the price. */
  readonly desc?: string;
}

const NUMBERS = ['rechargeId', 'price', 'priceDiamond', 'giftDiamond', 'vipExp'] as const satisfies (keyof PayConfig)[];

/** Product that players buy with real money, such as a diamond pack or a month card. */
export class RechargeVO {
  readonly payConfig: PayConfig;
  /** Number of times that the player has bought the product. */
  payTimes = 0;
  readonly id: number;
  readonly payType: number;
  readonly name: string;
  readonly remark: string;
  readonly exchangeRate: number;

  constructor(row: ProductRow) {
    this.id = row.id;
    this.payType = row.payType;
    this.name = row.name;
    this.remark = row.remark;
    this.exchangeRate = row.exchangeRate;
    const config = JSON.parse(row.payConfig.replace(/\s/g, ''));
    // Some payment services send numbers as text.
    for (const name of NUMBERS) if (name in config) config[name] = Number(config[name]);
    this.payConfig = config;
  }

  get payGift(): number {
    return this.payConfig.giftDiamond ?? 0;
  }

  get isPayGift(): boolean {
    return this.payGift > 0;
  }
}
