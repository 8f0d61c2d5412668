import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import type { CmdBuildingStarNewTopHistory } from '#protocol/net';
import { BuildingNewStarTheatrePastUI } from '#ui/buildingNewStar/BuildingNewStarTheatrePast';

/** All past weeks; she chooses whose star she wants to see. */
export class BuildingNewStarTheatrePast extends view(BuildingNewStarTheatrePastUI, eOpenRefId.BuildingStar)<
  readonly [infos: readonly CmdBuildingStarNewTopHistory[], choose: (index: number) => void]
> {
  protected override onInitUI(): void {
    const { listPast } = this.ui;
    const [infos, choose] = this.args;
    listPast.array = infos;
    listPast.tapHandler = (info: CmdBuildingStarNewTopHistory) => {
      choose(infos.indexOf(info));
      this.destroy();
    };
  }
}
