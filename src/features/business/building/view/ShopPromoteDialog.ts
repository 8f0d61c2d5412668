import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { EFnId } from '#framework/enums/EFnId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ShopPromoteDialogUI } from '#ui/building/ShopPromoteDialog';
import { BuildingProxy } from '../BuildingProxy';
import type { BuildingRandomEventInfoVO } from '../BuildingRandomEventInfoVO';
import { BuildingUtil } from '../BuildingUtil';

/** Special offer from a visitor in front of a shop. */
export class ShopPromoteDialog extends view(ShopPromoteDialogUI, EFnId.industry)<
  readonly [event: BuildingRandomEventInfoVO]
> {
  protected override listens(): EventHandlers {
    const { BuildingRandomEventInfo, BuildingRandomEventComplete } = CmdCode;
    return onAny(
      [BuildingRandomEventInfo, BuildingRandomEventComplete, NotifyName.REMOVE_RANDOM_EVENT],
      this.checkOffer,
    );
  }

  /** Closes the dialog when the displayed offer was bought or has expired. */
  private checkOffer(): void {
    const [{ buildingRefId, eventRefId }] = this.args;
    if (!BuildingProxy.re.getBuildingRandomEventInfoVO(buildingRefId, eventRefId)) this.destroy();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [event] = this.args;
    const offer = BuildingUtil.getRandomEventReward(event.eventRefId);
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
    ui.btnPur.clickHandler = (tap: PointerEvent) => this.buy(offer?.price, tap);
  }

  private buy(price: string | undefined, tap: PointerEvent): void {
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(price, tap)) return;
    const [{ buildingRefId, eventRefId }] = this.args;
    void submit(this.ui.btnPur, () => BuildingProxy.re.sendBuildingRandomEventComplete(buildingRefId, eventRefId));
  }
}
