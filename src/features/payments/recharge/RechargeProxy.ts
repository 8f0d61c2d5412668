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
import type { Purchase } from '#kit/view/pack';
import { type PayOrder, SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { type CmdPayChannelInfo, CmdPayType } from '#protocol/net';
import { type ProductRow, RechargeVO } from './RechargeVO';

/** Time during which an order can't be repeated, because the platform's payment page needs a moment to open. */
export const ORDER_PAUSE_MS = 5000;

interface Recharge {
  products: readonly RechargeVO[];
  /** Orders that aren't paid yet, with the time until which each can't be repeated. */
  readonly underWay: Map<string, number>;
}

/** Purchases for real money. The goods arrive with a broadcast of the feature that sells them. */
export class RechargeProxy extends StateProxy<Recharge> {
  static override readonly NAME: string = 'RechargeProxy';
  declare static readonly re: RechargeProxy;

  protected fresh(): Recharge {
    return { products: [], underWay: new Map() };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.PaySuccess, this, ({ payChannelInfo }) => {
      if (!payChannelInfo) return;
      this.updatePayTimes(payChannelInfo);
      const { underWay } = this.state;
      for (const order of underWay.keys()) if (order.startsWith(`${payChannelInfo.key}_`)) underWay.delete(order);
    });
    // Payment broadcasts may have been lost with the connection. All features have refreshed their purchases by now,
    // and the response makes views redraw their offers.
    AppFacade.it.listen(this, { [NotifyName.GAME_REFRESHED]: () => void this.requestPayTimes() });
  }

  getRechargeDatas = (): readonly RechargeVO[] => this.state.products;
  getRechargeVO = (id: number): RechargeVO | undefined => this.state.products.find((product) => product.id === id);
  getRechargeVOByProductId = (rechargeId: number): RechargeVO | undefined =>
    this.state.products.find(({ payConfig }) => payConfig.rechargeId === Number(rechargeId));
  isFirstRecharge = ({ payTimes }: RechargeVO): boolean => payTimes <= 0;

  /**
   * Products of a pay type, sorted by price. Doubled diamonds that the player has bought are replaced by plain ones of
   * the same price.
   */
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

  /** Loads the products unless they are loaded already. Without them, nothing can be sold. */
  async requestRechargeProducts(): Promise<void> {
    if (this.state.products.length === 0) await this.fetchProducts();
  }

  /** Keeps the current products if the request fails. */
  private async fetchProducts(): Promise<void> {
    const { state } = this;
    const { smallChannelSimpleName: channelKey, productCode } = GameConfig.gameConfig();
    const rows = await Http.post<ProductRow[] | null>(GameConfig.payChargingUrl, { channelKey, productCode }).catch(
      () => null,
    );
    if (!rows) return;
    state.products = rows.flatMap(parseProduct);
    if (state === this.state && state.products.length > 0) await this.requestPayTimes();
  }

  private requestPayTimes = () =>
    request(CmdCode.ProductInfo, null, ({ infos }) => {
      for (const info of infos) this.updatePayTimes(info);
    });

  private updatePayTimes({ key, payTimes }: CmdPayChannelInfo): void {
    const product = this.getRechargeVOByProductId(Number(key));
    if (!product) {
      GameLog.warn(`服务端返回rechargeId=${key} 不在后台计费点中`);
      return;
    }
    product.payTimes = longToNumber(payTimes);
  }

  /**
   * Orders a product. If it isn't in the list, returns false and requests the list again, which may have failed to load
   * or be outdated.
   */
  async order({ product, payType, refId }: Purchase): Promise<boolean> {
    const sold = this.getRechargeVOByProductId(product);
    if (sold) return this.requestGetGameOrderId(sold, payType, refId?.toString());
    gameHooks.showTips(Language.p356);
    void this.fetchProducts();
    return false;
  }

  /** Returns true if the platform takes over the payment. The server reports later whether the player has paid. */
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
    // Block the order until the response arrives. On a bad connection, this can take longer than `ORDER_PAUSE_MS`.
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
      if (canPay) underWay.set(name, clock.now + ORDER_PAUSE_MS);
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

  /** Offers a card, for example to a player who taps a function that the card unlocks. */
  openMonthCardDialog(type: eMonthCardType): void {
    if (!gameHooks.hideRecharge()) ViewMgr.it.push('MonthCardDialog', type);
  }

  /** Requests the payment channels that are available in this edition. */
  reqPayChannel(): Promise<readonly { readonly name: string }[]> {
    const { bridgeUrl = '', smallChannelSimpleName: channelKey, productCode } = GameConfig.gameConfig();
    return Http.post(`${bridgeUrl}/recharge/tkb/paychannels.do`, { productCode, channelKey });
  }
}

/** Returns an empty list if the row is invalid, so that the other products still load. */
function parseProduct(row: ProductRow): RechargeVO[] {
  try {
    return [new RechargeVO(row)];
  } catch {
    GameLog.error('payConfig', row.payConfig);
    return [];
  }
}
