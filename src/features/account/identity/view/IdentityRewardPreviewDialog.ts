import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { EFnId } from '#framework/enums/EFnId';
import { view } from '#framework/view/view';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import { IdentityRewardPreviewDialogUI } from '#ui/identity/IdentityRewardPreviewDialog';

/** Shows the daily pay that the player receives for the current grade (social rank). */
export class IdentityRewardPreviewDialog extends view(IdentityRewardPreviewDialogUI, EFnId.player) {
  protected override updateUI(): void {
    const grade = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId);
    showRewardGrid(this.ui.listItem, ItemUtils.design2itemList(grade?.dailyReward));
  }
}
