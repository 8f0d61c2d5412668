import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eShopRefreshType, eShopType } from '#framework/enums/shops';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { trackTap } from '#kit/dialog/trackTap';
import { submitThenPause } from '#kit/view/tap';
import { ShopRefreshBoxUI } from '#ui/shop/item/ShopRefreshBox';
import { ShopProxy } from '../../ShopProxy';
import { type ShopRef, ShopRefMgr } from '../../ShopRefs';
import { nextShopRefresh } from '../../ShopRules';
import { ShopRefreshInfo } from '../ShopRefreshInfo';
import { showPrice } from './offer';

/** Countdown to the next change of a shop's goods, with a button to refresh them earlier. */
export class ShopRefreshBox extends ShopRefreshBoxUI {
  private shop: ShopRef | null = null;

  constructor() {
    super();
    this.btnRefresh.clickHandler = () => this.refresh();
  }

  setShop(shopId: number): void {
    const shop = ShopRefMgr.it.getShopRefById(shopId);
    this.shop = shop?.type === eShopRefreshType.Random ? shop : null;
    this.update();
  }

  update(): void {
    const { shop, option } = this;
    this.visible = !!shop && !!option;
    if (!shop || !option) return;
    const { cost } = option;
    this.txtRefreshTips.text = option.getRefreshTips();
    this.labNum.text = `${option.lack}/${option.max}`;
    this.boxCost.visible = cost !== null;
    if (cost) showPrice(this.imgCost, this.labCost, cost);
    // Hide the number of remaining refreshes if it is unlimited: partner shops only limit refreshes that cost diamonds.
    this.boxCount.visible =
      !cost || shop.parentId !== eShopType.Talent || cost.itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS;
    this.showTime(shop);
  }

  private get option(): ShopRefreshInfo | null {
    const info = this.shop && ShopProxy.re.getShopExchangeVO(this.shop.id).getCmdShopRefreshInfo();
    return info ? ShopRefreshInfo.current(ShopRefreshInfo.parse(this.shop!.id, info)) : null;
  }

  /**
   * Counts down to the next change of the shop's goods, then reloads the shop. Calculates the change from the time of
   * the last response: from the current time, a redraw just before the reload would skip it.
   */
  private showTime({ id, refreshTimes }: ShopRef): void {
    const { time } = ShopProxy.re.getShopExchangeVO(id);
    const next = nextShopRefresh(refreshTimes, TimerUtils.zeroPoint(time), time);
    const show = (left: number): void => {
      this.labTime.text = TimerUtils.leftTime(left);
    };
    countdown(this, next + Second, show, () => void ShopProxy.re.renewShopInfo(id));
  }

  private refresh(): void {
    const { shop, option, btnRefresh } = this;
    if (!shop || !option) return;
    if (!option.canRefresh) {
      const { shopNoRefreshCount, shopNotEnoughItem } = Language.languageShop;
      gameHooks.showTips(option.lack <= 0 ? shopNoRefreshCount : shopNotEnoughItem);
      return;
    }
    trackTap(btnRefresh, 'ShopConfirmRefreshView');
    option.confirmCheck(() => {
      void submitThenPause(btnRefresh, () => ShopProxy.re.requestShopRefresh(shop.id));
    });
  }
}
