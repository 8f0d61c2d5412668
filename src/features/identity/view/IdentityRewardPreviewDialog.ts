import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { EFnId } from '#framework/enums/EFnId';
import { BaseMediator } from '#framework/view/BaseMediator';
import { showGrid } from '#kit/reward/rewardGrid';
import { IdentityRewardPreviewDialogUI } from '#ui/identity/IdentityRewardPreviewDialog';

/** What her grade pays every day. */
export class IdentityRewardPreviewDialog extends BaseMediator<IdentityRewardPreviewDialogUI> {
  static override readonly NAME: string = 'IdentityRewardPreviewDialog';
  static override readonly fnId: number = EFnId.player;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new IdentityRewardPreviewDialogUI());
  }

  protected override onInitUI(): void {
    const grade = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId);
    showGrid(this.ui.listItem, ItemUtils.design2itemList(grade?.dailyReward));
  }
}
