import { clock } from '#engine/Clock';
import { GameConfig } from '#framework/config/GameConfig';
import type { eMonthCardType } from '#framework/enums/activities';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { handleBroadcast, request } from '#framework/net/request';
import { Global } from '#framework/util/Global';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Sale } from '#kit/view/pack';
import { type PayOrder, SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { type CmdPayChannelInfo, CmdPayType } from '#protocol/net';
import { type ProductRow, RechargeVO } from './RechargeVO';

/** The platform takes a moment to come up: so long nobody pays twice for the same thing. */
export const REST_MS = 5000;

interface Recharge {
  products: readonly RechargeVO[];
  /** What was ordered and not paid for yet: until when it can't be ordered again. */
  readonly underWay: Map<string, number>;
}

/** Everything that is bought for real money goes this way. The goods come with the seller's own broadcast. */
export class RechargeProxy extends StateProxy<Recharge> {
  static override readonly NAME: string = 'RechargeProxy';
  declare static readonly re: RechargeProxy;

  protected fresh(): Recharge {
    return { products: [], underWay: new Map() };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.PaySuccess, this, ({ payChannelInfo }) => {
      if (!payChannelInfo) return;
      this.count(payChannelInfo);
      const { underWay } = this.state;
      for (const order of underWay.keys()) if (order.startsWith(`${payChannelInfo.key}_`)) underWay.delete(order);
    });
    // A payment may have been told while the line was cut. With this answer, views show anew what they sell: by now
    // all sellers have said what she bought.
    AppFacade.it.listen(this, { [NotifyName.GAME_REFRESHED]: () => void this.requestCounts() });
  }

  getRechargeDatas = (): readonly RechargeVO[] => this.state.products;
  getRechargeVO = (id: number): RechargeVO | undefined => this.state.products.find((product) => product.id === id);
  getRechargeVOByProductId = (rechargeId: number): RechargeVO | undefined =>
    this.state.products.find(({ payConfig }) => payConfig.rechargeId === Number(rechargeId));
  isFirstRecharge = ({ payTimes }: RechargeVO): boolean => payTimes <= 0;

  /** What is offered under a pay type, the cheapest first. What was bought gives way to plain diamonds at its price. */
  getRechargeVOByPayType(payType: CmdPayType): RechargeVO[] {
    const { products } = this.state;
    const { Diamond, DoubleDiamond } = CmdPayType;
    const wanted = payType === Diamond ? DoubleDiamond : payType;
    const plain = ({ payConfig: { price } }: RechargeVO): RechargeVO[] =>
      products.filter((one) => one.payType === Diamond && one.payConfig.price === price);
    return products
      .filter((one) => one.payType === wanted)
      .flatMap((one) => (this.isFirstRecharge(one) ? one : plain(one)))
      .sort((a, b) => a.payConfig.price - b.payConfig.price);
  }

  /** Asked for once a visit; without an answer nothing is sold. */
  async requestRechargeProducts(): Promise<void> {
    if (this.state.products.length === 0) await this.fetchProducts();
  }

  /** Without an answer the list stays as it is. */
  private async fetchProducts(): Promise<void> {
    const { state } = this;
    const { smallChannelSimpleName: channelKey, productCode } = GameConfig.gameConfig();
    const rows = await Http.post<ProductRow[] | null>(GameConfig.payChargingUrl, { channelKey, productCode }).catch(
      () => null,
    );
    if (!rows) return;
    state.products = rows.flatMap(read);
    if (state === this.state && state.products.length > 0) await this.requestCounts();
  }

  private requestCounts = () =>
    request(CmdCode.ProductInfo, null, ({ infos }) => {
      for (const info of infos) this.count(info);
    });

  private count({ key, payTimes }: CmdPayChannelInfo): void {
    const product = this.getRechargeVOByProductId(Number(key));
    if (!product) {
      GameLog.warn(`服务端返回rechargeId=${key} 不在后台计费点中`);
      return;
    }
    product.payTimes = longToNumber(payTimes);
  }

  /** What the list doesn't hold can't be sold. It may have come too late, or be older than the goods: it is asked for once more. */
  async order({ product, payType, refId }: Sale): Promise<boolean> {
    const sold = this.getRechargeVOByProductId(product);
    if (sold) return this.requestGetGameOrderId(sold, payType, refId?.toString());
    gameHooks.showTips(Language.p356);
    void this.fetchProducts();
    return false;
  }

  /** True when the platform takes over; whether she paid, the server tells. */
  async requestGetGameOrderId(product: RechargeVO | null | undefined, payType = 0, param?: string): Promise<boolean> {
    if (!product) return false;
    const { state } = this;
    const { underWay } = state;
    const { rechargeId } = product.payConfig;
    const name = `${rechargeId}_${payType}_${param}`;
    if ((underWay.get(name) ?? 0) > clock.now) {
      gameHooks.showTips(Language.orderUnderWay);
      return false;
    }
    // A bad line may hold the answer back for longer than the platform rests.
    underWay.set(name, Number.POSITIVE_INFINITY);
    let canPay = false;
    try {
      const { gameOrderId } = await request(CmdCode.GetGameOrderId, {
        payType: payType || product.payType,
        productId: rechargeId,
        payChannelId: product.id,
        ...(param && { param }),
      });
      canPay = state === this.state && this.pay(product, gameOrderId);
    } finally {
      if (canPay) underWay.set(name, clock.now + REST_MS);
      else underWay.delete(name);
    }
    return canPay;
  }

  private pay({ payConfig, name, remark, exchangeRate }: RechargeVO, gameOrderId: string): boolean {
    if (!Global.isOpenRecharge) {
      gameHooks.showTips(Global.payReason);
      return false;
    }
    const order: PayOrder = {
      amount: payConfig.price,
      productId: payConfig.appProductId,
      channelRechargeId: payConfig.channelRechargeId,
      productName: name,
      productDesc: remark,
      exchange: exchangeRate,
      gameOrderId,
    };
    const pay = (): void => SdkPlatform.instance.recharge(order, () => {});
    if (Global.showPayTips) ViewMgr.it.push('PayTipsDialog', { confirm: pay });
    else pay();
    return true;
  }

  /** Offers the card that would open what she wants. */
  openMonthCardDialog(type: eMonthCardType): void {
    if (!gameHooks.hideRecharge()) ViewMgr.it.push('MonthCardDialog', type);
  }

  /** The ways to pay that this edition's service knows. */
  reqPayChannel(): Promise<readonly { readonly name: string }[]> {
    const { bridgeUrl = '', smallChannelSimpleName: channelKey, productCode } = GameConfig.gameConfig();
    return Http.post(`${bridgeUrl}/recharge/tkb/paychannels.do`, { productCode, channelKey });
  }
}

/** One row that can't be read doesn't cost the others. */
function read(row: ProductRow): RechargeVO[] {
  try {
    return [new RechargeVO(row)];
  } catch {
    GameLog.error('payConfig', row.payConfig);
    return [];
  }
}
