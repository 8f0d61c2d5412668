import { ItemUtils } from '#data/item/ItemUtils';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { freePrice } from '#features/packs/ad/filmPacks';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { BaseActivitySubMediator } from '#kit/activity/BaseActivitySubMediator';
import { askChoice } from '#kit/view/ask';
import { findProductPrice, orderProduct, type Pack } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { DyOneYuanBuyViewUI } from '#ui/oneYuanBuy/DyOneYuanBuyView';
import { ONE_YUAN_MESSAGES } from '../badges';
import { DyOneYuanBuyProxy } from '../DyOneYuanBuyProxy';
import type { DyOneYuanBuyVO } from '../DyOneYuanBuyVO';
import { isFree, type OneYuanPack } from '../OneYuanRules';

const { ONE_BUY } = TEMP_DATA_KEY;

/** Sells the cheap packs of a dynamic activity, one by one or all at once for less. */
export class DyOneYuanBuyView extends view(DyOneYuanBuyViewUI, eOpenRefId.dyOneYuanBuy, BaseActivitySubMediator)<
  string | undefined
> {
  private activityId = '';

  protected override getActivityId(): string {
    return this.activityId;
  }

  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.OneYuanBuyActivity;
  }

  private get record(): DyOneYuanBuyVO | undefined {
    return DyOneYuanBuyProxy.re.getDyOneYuanBuyVO(this.activityId);
  }

  protected override listens(): EventHandlers {
    return onAny([...ONE_YUAN_MESSAGES, CmdCode.ProductInfo, DynamicActivityNames.ACTIVITY_REWARDING], this.updateUI);
  }

  protected override onInitUI(): void {
    const { re } = DyOneYuanBuyProxy;
    this.activityId = this.args || (re.findFirstOpenActivity()?.activityId ?? '');
    if (!this.record) {
      gameHooks.showTips(Language.p510);
      this.destroy();
      return;
    }
    this.ui.btnAll.clickHandler = () => this.buyAll();
    void re.requestOneYuanBuyInfoList(this.activityId);
    void PlayerProxy.re.sendPlayerGetTempData(ONE_BUY);
  }

  protected override updateUI(): void {
    const { ui, record } = this;
    if (!record) return;
    const [bonus] = ItemUtils.design2itemList(record.config?.reward);
    ui.item.visible = ui.imgGive.visible = bonus !== undefined;
    if (bonus) ui.item.setData(bonus);
    ui.listOneBuy.array = record.refs.map((pack) => this.createPack(pack, record));
    this.showTotals(record);
  }

  private showTotals({ activity, config, paid, isAllowBuyAll, isBuyAll }: DyOneYuanBuyVO): void {
    const { ui } = this;
    const all = findProductPrice(config?.productId ?? 0);
    const isAllowed = isAllowBuyAll();
    const single = paid.reduce((sum, { productId }) => sum + (findProductPrice(productId)?.amount ?? 0), 0);
    ui.lbAll.text = all?.price ?? '';
    ui.lbAll2.text = `${Language.local_money_signal}${Math.round(single)}`;
    ui.lbAll.visible = ui.lbAll2.visible = ui.imgLine.visible = isAllowed && all !== null;
    ui.lblOver.visible = !isAllowed;
    ui.lblOver.text = isBuyAll() ? Language.w225 : Language.w226;
    ui.btnAll.disabled = isBuyAll() || activity.closed !== '';
    ui.btnAll.gray = !isAllowed;
    ui.labTotalVipExp.text = all?.vip ?? '';
  }

  private createPack(pack: OneYuanPack, { activity, activityId, isTakeReward }: DyOneYuanBuyVO): Pack {
    const { refId, name, reward, productId } = pack;
    return {
      name,
      rewards: ItemUtils.design2itemList(reward),
      price: isFree(pack) ? freePrice(pack) : { product: productId, payType: CmdPayType.DynamicOneYuanBuy, refId },
      left: isTakeReward(refId) ? 0 : 1,
      note: '',
      locked: activity.closed,
      ...(!isFree(pack) && { asks: () => this.confirmSinglePack() }),
      buy: () => DyOneYuanBuyProxy.re.requestOneYuanBuyReward(activityId, refId),
    };
  }

  /**
   * Asks before the first purchase of a day whether the player prefers to buy all packs at once. Returns true if the
   * player wants only the single pack.
   */
  private async confirmSinglePack(): Promise<boolean> {
    if (PlayerProxy.re.isTempDataOfToday(ONE_BUY)) return true;
    await PlayerProxy.re.sendPlayerSaveTempData(ONE_BUY, `${TimerUtils.getNowZeroPoint()}`);
    const { buyAll, p613, w223 } = Language;
    const choice = await askChoice({ content: p613, confirmTitle: buyAll, cancelTitle: w223 });
    if (choice === 'confirm') this.buyAll();
    return choice === 'cancel';
  }

  private buyAll(): void {
    const { record, ui } = this;
    const product = record?.config?.productId ?? 0;
    // The activity may have ended while the player was asked whether to buy all packs.
    if (!record || record.activity.isOver) gameHooks.showTips(Language.p510);
    else if (record.isAllowBuyAll())
      void orderProduct(ui.btnAll, { product, payType: CmdPayType.DynamicOneYuanAllBuy });
    else gameHooks.showTips(Language.w224);
  }
}
