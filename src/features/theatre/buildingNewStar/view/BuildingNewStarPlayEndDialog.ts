/*
 * Combines the play passed as argument, which supplies score, stars and difficulty, with the
 * current week's style, which supplies scenery and title. Everything is filled once on opening,
 * and a click on the dialog closes it.
 */
import { StreetPetals } from '#features/town/mainHall/StreetPetals';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { BuildingNewStarPlayEndDialogUI } from '#ui/buildingNewStar/BuildingNewStarPlayEndDialog';
import type { BuildingStarNewPlayVO } from '../BuildingStarNewPlayVO';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { BuildingStarNewRankRefMgr } from '../BuildingStarNewRefs';
import { showStageScenery } from './showStageScenery';

/**
 * Stars counted per act for the maximum in the star label.
 */
const STARS = 3;

/** Dialog at the end of the week's play, with the total score and stars. */
export class BuildingNewStarPlayEndDialog extends view(
  BuildingNewStarPlayEndDialogUI,
  eOpenRefId.BuildingStar,
)<BuildingStarNewPlayVO> {
  protected override onInitUI(): void {
    const { args: play, ui } = this;
    const style = BuildingStarNewProxy.re.getBuildingNewStarMainVO.getCurBuildingStarNewStyleRef();
    const { costume } = BuildingStarNewProxy.re;
    showStageScenery(ui, style?.scriptId);
    // An empty costume list means that there is no outfit to show from the play, so the figure
    // wears the player's current clothes instead.
    void ui.figure.wear(costume.length > 0 ? costume : DressProxy.re.getDressClothes());
    ui.labPlaygroupName.text = StringUtil.format(Language.m257, style?.scriptName ?? '');
    ui.lblRole.text = BuildingStarNewRankRefMgr.it.getBuildingStarNewRankRefRefById(play.difficulty)?.name ?? '';
    ui.lblScore.text = `${play.getTotalScore()}`;
    // The maximum grows with the number of entries in the play list: 7 stars in 4 acts show as
    // "7/12".
    ui.lblStar.text = `${play.getTotalStar()}/${STARS * play.getCurPlayList().length}`;
    ui.boxAir.addScript(StreetPetals);
    ui.on('click', this, this.destroy);
    celebrate(ui, 'rare');
  }
}
