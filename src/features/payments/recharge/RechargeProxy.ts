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

/** Time in milliseconds before the player can repeat an order. The platform's payment page needs a moment to open. */
export const ORDER_PAUSE_MS = 5000;

interface Recharge {
  products: readonly RechargeVO[];
  /** Time from which each unpaid order can be placed again, by "rechargeId_payType_param". */
  readonly underWay: Map<string, number>;
}

/** Loads the products that are sold for real money, and places orders. Other proxies receive the purchased goods. */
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
    // After a reconnect, load the number of purchases again, because payment broadcasts may have been lost. The
    // response also makes open views redraw their offers.
    AppFacade.it.listen(this, { [NotifyName.GAME_REFRESHED]: () => void this.requestPayTimes() });
  }

  getRechargeDatas = (): readonly RechargeVO[] => this.state.products;
  getRechargeVO = (id: number): RechargeVO | undefined => this.state.products.find((product) => product.id === id);
  getRechargeVOByProductId = (rechargeId: number): RechargeVO | undefined =>
    this.state.products.find(({ payConfig }) => payConfig.rechargeId === Number(rechargeId));
  isFirstRecharge = ({ payTimes }: RechargeVO): boolean => payTimes <= 0;

  /**
   * Products of a pay type, sorted by price. For `Diamond`, each price has one pack: the doubled pack until the player
   * has bought it, then the normal pack.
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

  /** Loads the products that can be bought, unless they are loaded already. */
  async requestRechargeProducts(): Promise<void> {
    if (this.state.products.length === 0) await this.fetchProducts();
  }

  /** Loads the product list. Keeps the current one if the request fails. */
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
   * Orders a product, and returns whether the payment has started. If the product isn't in the list, loads the list
   * again: it may be outdated, or loading it may have failed.
   */
  async order({ product, payType, refId }: Purchase): Promise<boolean> {
    const sold = this.getRechargeVOByProductId(product);
    if (sold) return this.requestGetGameOrderId(sold, payType, refId?.toString());
    gameHooks.showTips(Language.p356);
    void this.fetchProducts();
    return false;
  }

  /**
   * Creates an order on the server and starts the payment on the platform. Returns false if the payment can't start.
   * The server reports later whether the player has paid.
   */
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
    // Block the order until the response arrives, which can take longer than `ORDER_PAUSE_MS` on a bad connection.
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

  /** Opens the offer of a month card, for example when the player taps a game feature that the card unlocks. */
  openMonthCardDialog(type: eMonthCardType): void {
    if (!gameHooks.hideRecharge()) ViewMgr.it.push('MonthCardDialog', type);
  }

  /** Requests the ways to pay that the operator offers, such as "Card". */
  reqPayChannel(): Promise<readonly { readonly name: string }[]> {
    const { bridgeUrl = '', smallChannelSimpleName: channelKey, productCode } = GameConfig.gameConfig();
    return Http.post(`${bridgeUrl}/recharge/tkb/paychannels.do`, { productCode, channelKey });
  }
}

/**
 * Parses a row of the product list. Returns an empty array if the row is invalid, so that the other products still
 * load.
 */
function parseProduct(row: ProductRow): RechargeVO[] {
  try {
    return [new RechargeVO(row)];
  } catch {
    GameLog.error('payConfig', row.payConfig);
    return [];
  }
}
