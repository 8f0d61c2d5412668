import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { RechargeProxy } from '#features/payments/recharge/RechargeProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { trackTap } from '#kit/dialog/trackTap';
import type { CircularComponent } from '#kit/list/CircularComponent';
import { CircularComponentBuilder } from '#kit/list/CircularComponentBuilder';
import { showCentred } from '#kit/list/fitList';
import { UIHelper } from '#kit/UIHelper';
import { findProductPrice, orderProduct } from '#kit/view/pack';
import { setBuyButtonSkin } from '#kit/view/setBuyButtonSkin';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { LimitGiftDialogUI } from '#ui/limitGift/LimitGiftDialog';
import { LimitGiftProxy } from '../LimitGiftProxy';
import type { LimitGiftRef } from '../LimitGiftRefs';
import type { LimitGiftVO } from '../LimitGiftVO';
import { LimitGiftItem } from './item/LimitGiftItem';

const RADIUS = 494;
/** Position of the lowest point of the curved cord on which the packs hang, in pixels from the top of the dialog. */
const CORD_BOTTOM = 34;
/** Default picture, for packs without a picture of their own. */
const DEFAULT_SCENE = 'bg/offer/festive-116-opening.png';
const UPPER_ROW_LENGTH = 3;
const MAX_REWARDS = 5;

/** Shows one limited-time pack. If several packs are on offer, the player selects one of them at the top. */
export class LimitGiftDialog extends view(LimitGiftDialogUI, eOpenRefId.limitGift)<
  readonly [first: number] | undefined
> {
  private shownGift!: LimitGiftVO;
  private wheel!: CircularComponent<LimitGiftVO>;

  protected override listens(): EventHandlers {
    const { LimitGiftInfo, LimitGiftBc, LimitGiftBuy, ProductInfo } = CmdCode;
    return {
      ...onAny([LimitGiftInfo, LimitGiftBc, LimitGiftBuy, NotifyName.LIMIT_GIFT_REMOVE], this.keepSelection),
      [ProductInfo]: () => this.showGift(),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.wheel = CircularComponentBuilder.build(ui.boxWheel, RADIUS, new LimitGiftItem());
    this.wheel.y = CORD_BOTTOM - RADIUS;
    this.wheel.renderHander = (cell: LimitGiftItem, index: number) => cell.setData(LimitGiftProxy.re.gifts[index]!);
    this.wheel.selectHander = (index: number) => {
      this.shownGift = LimitGiftProxy.re.gifts[index]!;
      this.showGift();
    };
    ui.btnBuy.on('click', this, this.buy);
  }

  protected override updateUI(): void {
    this.selectGift(this.args?.[0] ?? 0);
  }

  /**
   * Refreshes the list of packs. Keeps the selected pack, or selects the first pack if the selected one is no longer on
   * offer.
   */
  private keepSelection(): void {
    this.selectGift(LimitGiftProxy.re.gifts.indexOf(this.shownGift));
  }

  private selectGift(index: number): void {
    const { gifts } = LimitGiftProxy.re;
    if (gifts.length === 0) {
      this.destroy();
      return;
    }
    const { ui, wheel } = this;
    wheel.array = gifts;
    wheel.visible = ui.imgLine.visible = gifts.length > 1;
    wheel.selectedIndex = -1;
    wheel.selectedIndex = gifts[index] ? index : 0;
  }

  private showGift(): void {
    const { ui, shownGift: shown } = this;
    const row = shown.limitGiftRef!;
    const rewards = ItemUtils.design2itemList(row.reward).slice(0, MAX_REWARDS);
    ui.imgScene.skin = row.scene ? PathUtil.getOffer(row.scene) : DEFAULT_SCENE;
    ui.lbTitle.text = row.name;
    for (const [list, items] of [
      [ui.listItem, rewards.slice(0, UPPER_ROW_LENGTH)],
      [ui.listItem1, rewards.slice(UPPER_ROW_LENGTH)],
    ] as const) {
      showCentred(list, items, UPPER_ROW_LENGTH);
      list.visible = items.length > 0;
    }
    ui.lbValue.text = `${row.discounts}%+`;
    countdown(ui.lbTime, shown.endTime, (left) => {
      ui.lbTime.text = StringUtil.format(Language.p505, TimerUtils.leftTime(left));
    });
    if (row.productId > 0) this.showMoney(row);
    else this.showCost(row);
  }

  private showMoney({ price, productId }: LimitGiftRef): void {
    const { ui } = this;
    const sold = findProductPrice(productId);
    if (!sold) void RechargeProxy.re.requestRechargeProducts();
    ui.boxCost.visible = ui.imgOld.visible = false;
    ui.lbOldPrice.text = `${Language.local_money_signal}${price}`;
    ui.lbPrice.text = sold?.price ?? Language.p118;
    ui.labVipExp.text = sold?.vip ?? '';
    setBuyButtonSkin(ui.btnBuy, null, 'buttonCoral');
  }

  private showCost({ cost, oldPrice }: LimitGiftRef): void {
    const { ui } = this;
    const [now] = ItemUtils.design2itemList(cost);
    const [before] = ItemUtils.design2itemList(oldPrice);
    ui.boxCost.visible = ui.imgOld.visible = true;
    ui.imgOld.skin = before?.getItemIcon() ?? '';
    ui.lbOldPrice.text = MathUtil.brief(before?.count ?? 0);
    ui.imgCost.skin = now?.getItemIcon() ?? '';
    ui.lblCost.text = MathUtil.brief(now?.count ?? 0);
    ui.lbPrice.text = '';
    ui.labVipExp.text = '';
    setBuyButtonSkin(ui.btnBuy, now, 'buttonGreen');
  }

  private buy(tap: PointerEvent): void {
    const { btnBuy } = this.ui;
    const { refId, productId, name, cost } = this.shownGift.limitGiftRef!;
    if (productId > 0) {
      void orderProduct(btnBuy, { product: productId, payType: CmdPayType.LimitGift, refId });
      return;
    }
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(cost, tap)) return;
    trackTap(btnBuy, 'CommonBuyPackConfirmDialog');
    UIHelper.showBuyPackConfirmView(`${Language.p118}${name}`, cost, () => {
      void submit(btnBuy, () => LimitGiftProxy.re.sendLimitGiftBuy(refId));
    });
  }

  /** Reports that this dialog has closed, so that the next dialog in the queue of `DialogViewManager` opens. */
  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, LimitGiftDialog.NAME);
  }
}
