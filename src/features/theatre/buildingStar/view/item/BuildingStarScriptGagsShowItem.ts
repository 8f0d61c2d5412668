/*
 * Draws a play's poster, name and task progress, and opens the view of that play on a tap.
 * `setData` stores the id that the click handler passes on later.
 */
import { PathUtil } from '#framework/util/PathUtil';
import { pushView } from '#kit/view/tap';
import { BuildingStarScriptGagsShowItemUI } from '#ui/buildingStar/item/BuildingStarScriptGagsShowItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import { BuildingStarPlayRefMgr, BuildingStarTaskRefMgr } from '../../BuildingStarRefs';

/** Theatre play with the number of its tasks that the player has finished. */
export class BuildingStarScriptGagsShowItem extends BuildingStarScriptGagsShowItemUI {
  private playId = 0;

  constructor() {
    super();
    // The id is read at the time of the tap, so this one listener serves whichever play was set
    // last.
    this.on('click', this, () => pushView(this, 'BuildingStarScriptGagsSingleShowView', this.playId));
  }

  setData(playId: number): void {
    const play = BuildingStarPlayRefMgr.it.getBuildingStarPlayRefById(playId);
    const done = BuildingStarProxy.re.buildingStarTaskVO.getTaskCompleteNum(playId);
    const all = BuildingStarTaskRefMgr.it.getPlayIdBuildingStarTaskRefDict(playId).length;
    this.playId = playId;
    this.labName.text = play?.name ?? '';
    this.imgPoster.skin = play ? PathUtil.getBuildingStar(play.poster1) : '';
    this.labNum.text = `${done}/${all}`;
    // The bar takes a fraction: 3 finished tasks out of 12 give 0.25, next to the text "3/12".
    this.bar.value = done / all;
  }
}
