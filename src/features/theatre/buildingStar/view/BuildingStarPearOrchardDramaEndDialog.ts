import { ItemUtils } from '#data/item/ItemUtils';
import { StreetPetals } from '#features/town/mainHall/StreetPetals';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import type { CmdBuildingStarCastEndBC } from '#protocol/net';
import { BuildingStarPearOrchardDramaEndDialogUI } from '#ui/buildingStar/BuildingStarPearOrchardDramaEndDialog';
import { roleWithPlay, showRolePoster } from './onSet';
import { showPopularityPay } from './pay';
import { returnToTheatre } from './returnToTheatre';

/** Dialog at the end of a play, with the total score and the pay. */
export class BuildingStarPearOrchardDramaEndDialog extends view(
  BuildingStarPearOrchardDramaEndDialogUI,
  eOpenRefId.BuildingStar,
)<CmdBuildingStarCastEndBC> {
  protected override onInitUI(): void {
    const { ui } = this;
    ui.boxAir.addScript(StreetPetals);
    ui.on('click', this, this.destroy);
    celebrate(ui, 'rare');
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { difficultyRefId, reward, totalScore } = this.args;
    const part = roleWithPlay(difficultyRefId);
    showRolePoster(ui, difficultyRefId);
    if (part) ui.imgStage.skin = PathUtil.getBuildingStarStage(part.play.refId);
    ui.labPlaygroupName.text = part?.play.name ?? '';
    ui.labIntegral.text = `${longToNumber(totalScore)}`;
    const won = ItemUtils.server2itemList(reward);
    ui.listItem.array = showPopularityPay(ui, won, (fame) => `+${fame?.count ?? 0}`);
  }

  protected override finalClose(): void {
    ViewMgr.it.popByName('BuildingStarPearOrchardShowView');
  }

  override destroy(): void {
    super.destroy();
    returnToTheatre();
  }
}
