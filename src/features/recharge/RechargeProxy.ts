import { clock } from '#engine/Clock';
import { GameConfig } from '#framework/config/GameConfig';
import type { eMonthCardType } from '#framework/enums/activities';
import { AppFacade } from '#framework/facade/AppFacade';
import { proxyOf } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { gameHooks } from '#framework/hooks';
import { GameLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { hear, request } from '#framework/net/request';
import { Global } from '#framework/util/Global';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { type PayOrder, SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { type CmdPayChannelInfo, CmdPayType } from '#protocol/net';
import { type ProductRow, RechargeVO } from './RechargeVO';

/** How long something that was ordered can't be ordered again. */
export const REST_MS = 5000;

interface Recharge {
  products: readonly RechargeVO[];
  /** What was ordered a moment ago. */
  readonly resting: Set<string>;
}

/** Everything that is bought for real money goes this way. The goods come with the seller's own broadcast. */
export class RechargeProxy extends StateProxy<Recharge> {
  static override readonly NAME: string = 'RechargeProxy';

  static get re(): RechargeProxy {
    return proxyOf(this);
  }

  protected fresh(): Recharge {
    return { products: [], resting: new Set() };
  }

  override onRegister(): void {
    hear(CmdCode.PaySuccess, this, ({ payChannelInfo }) => payChannelInfo && this.count(payChannelInfo));
    // A payment may have been told while the line was cut.
    AppFacade.it.listen(this, { [NotifyName.SOCKET_RECONNECT_SUC]: () => void this.requestCounts() });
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
    const { state } = this;
    if (state.products.length > 0) return;
    const { smallChannelSimpleName: channelKey, productCode } = GameConfig.gameConfig();
    const rows = await Http.post<ProductRow[] | null>(GameConfig.payChargingUrl, { channelKey, productCode }).catch(
      () => null,
    );
    state.products = (rows ?? []).flatMap(read);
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

  /** The platform takes over then; whether she paid, the server tells. */
  async requestGetGameOrderId(product: RechargeVO | null | undefined, payType = 0, param?: string): Promise<void> {
    if (!product) return;
    const { state } = this;
    const { payConfig, id, name, remark, exchangeRate } = product;
    if (this.isResting(`${payConfig.rechargeId}_${payType}_${param}`)) return;
    const { gameOrderId } = await request(CmdCode.GetGameOrderId, {
      payType: payType || product.payType,
      productId: payConfig.rechargeId,
      payChannelId: id,
      ...(param && { param }),
    });
    if (state !== this.state) return;
    if (!Global.isOpenRecharge) {
      gameHooks.showTips(Global.payReason);
      return;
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
  }

  /** The platform takes a moment to come up: nobody pays twice for the same thing meanwhile. */
  private isResting(order: string): boolean {
    const { resting } = this.state;
    if (resting.has(order)) return true;
    resting.add(order);
    clock.once(REST_MS, this, () => resting.delete(order));
    return false;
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
