import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import type { CmdClothingStageBattleInfo } from '#protocol/net';
import { BuildingStarPlaySuccessUI } from '#ui/buildingNewStar/BuildingStarPlaySuccess';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';

/** Dialog after a successful act of the week's play, with the score of the act and the total score. */
export class BuildingStarPlaySuccess extends view(
  BuildingStarPlaySuccessUI,
  eOpenRefId.BuildingStar,
)<CmdClothingStageBattleInfo> {
  protected override onInitUI(): void {
    const score = this.args.scoreInfo.reduce((sum, style) => sum + longToNumber(style.score), 0);
    this.ui.lblScore.text = `${score}`;
    this.ui.lblTotalScore.text = `${BuildingStarNewProxy.re.getBuildingStarNewPlayVO?.getTotalScore() ?? 0}`;
  }
}
