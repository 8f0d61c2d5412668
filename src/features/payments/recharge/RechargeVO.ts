/** How the service lists a product; `payConfig` is JSON text. */
export interface ProductRow {
  readonly id: number;
  /** A `CmdPayType`: who sells it when the order names nobody. */
  readonly payType: number;
  readonly name: string;
  readonly remark: string;
  readonly exchangeRate: number;
  readonly payConfig: string;
}

export interface PayConfig {
  /** By this id the design tables and the server know it. */
  readonly rechargeId: number;
  readonly appProductId: string;
  readonly channelRechargeId: string;
  readonly price: number;
  readonly priceDiamond: number;
  readonly giftDiamond?: number;
  readonly vipExp: number;
  readonly icon?: string;
  /** Stands in place of the price. */
  readonly desc?: string;
}

const NUMBERS = ['rechargeId', 'price', 'priceDiamond', 'giftDiamond', 'vipExp'] as const satisfies (keyof PayConfig)[];

/** A product for real money. */
export class RechargeVO {
  readonly payConfig: PayConfig;
  /** How often the player has bought it. */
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
    // Some services write numbers as text.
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
