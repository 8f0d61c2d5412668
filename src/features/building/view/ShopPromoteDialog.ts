/*
 * Shows a random event of a shop as an offer and completes the event on the server once the player
 * taps the button and can pay. The event is the dialog's only argument, and its `eventRefId` leads
 * to the goods, the old price and the present price. `onInitUI` fills the view from these and
 * hands the same price string to `buy`, so the check covers the price that is shown.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { EFnId } from '#framework/enums/EFnId';
import { sendOnce } from '#framework/net/sendOnce';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseMediator } from '#framework/view/BaseMediator';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { ShopPromoteDialogUI } from '#ui/building/ShopPromoteDialog';
import { BuildingProxy } from '../BuildingProxy';
import type { BuildingRandomEventInfoVO } from '../BuildingRandomEventInfoVO';
import { BuildingUtil } from '../BuildingUtil';

/** A bargain that somebody brings to one of the shops. */
export class ShopPromoteDialog extends BaseMediator<ShopPromoteDialogUI, readonly [event: BuildingRandomEventInfoVO]> {
  static override readonly NAME: string = 'ShopPromoteDialog';
  static override readonly fnId: number = EFnId.industry;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new ShopPromoteDialogUI());
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const [event] = this.args;
    const offer = BuildingUtil.getRandomEventReward(event.eventRefId);
    // Only the first entry of each parsed list is used. A list without entries leaves its variable
    // undefined, hence the fallbacks to '' and 0 below.
    const [goods] = ItemUtils.design2itemList(offer?.reward1);
    const [before] = ItemUtils.design2itemList(offer?.orgPrice);
    const [price] = ItemUtils.design2itemList(offer?.price);
    ui.imgPerson.skin = PathUtil.getHeadImgUrl(event.ref?.npc ?? '');
    ui.labCount.text = event.ref?.title ?? '';
    ui.uiItem.setData(goods);
    ui.lbName.text = goods?.itemName ?? '';
    ui.labOriginalPrice.text = MathUtil.brief(before?.count ?? 0);
    ui.imgCost.skin = price?.getItemIcon() ?? '';
    ui.labPresentPrice.text = MathUtil.brief(price?.count ?? 0);
    ui.btnPur.on('click', this, (tap: PointerEvent) => this.buy(offer?.price, tap));
  }

  private buy(price: string | undefined, tap: PointerEvent): void {
    // A false result ends the purchase before any request is sent.
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(price, tap)) return;
    const { btnPur } = this.ui;
    const [{ buildingRefId, eventRefId }] = this.args;
    BeMgr.it.bindCode(btnPur, CmdCode.BuildingRandomEventComplete);
    // The request carries only the ids of shop and event, no price.
    void sendOnce(btnPur, () => BuildingProxy.re.sendBuildingRandomEventComplete(buildingRefId, eventRefId));
  }
}
