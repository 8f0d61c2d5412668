/*
 * Passes the tapped week back to its opener as an index and then closes.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import type { CmdBuildingStarNewTopHistory } from '#protocol/net';
import { BuildingNewStarTheatrePastUI } from '#ui/buildingNewStar/BuildingNewStarTheatrePast';

/** List of past audition weeks. Selecting a week shows its winner on the stage. */
export class BuildingNewStarTheatrePast extends view(BuildingNewStarTheatrePastUI, eOpenRefId.BuildingStar)<
  readonly [infos: readonly CmdBuildingStarNewTopHistory[], choose: (index: number) => void]
> {
  protected override onInitUI(): void {
    const { listPast } = this.ui;
    const [infos, choose] = this.args;
    listPast.array = infos;
    listPast.tapHandler = (info: CmdBuildingStarNewTopHistory) => {
      // indexOf compares by identity, so the list must hand back the same objects that it was
      // given. The index is valid only for the array passed in as infos.
      choose(infos.indexOf(info));
      this.destroy();
    };
  }
}
