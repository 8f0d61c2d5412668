import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { pushView, submit } from '#kit/view/tap';
import type { CmdRankType } from '#protocol/net';
import { BuildingStarTheatreStageGoToDialogUI } from '#ui/buildingStar/BuildingStarTheatreStageGoToDialog';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { rankingStyle } from '../boards';

/** Congratulates a player who won a season ranking. A button opens the stage that shows the winners. */
export class BuildingStarTheatreStageGoToDialog extends view(
  BuildingStarTheatreStageGoToDialogUI,
  eOpenRefId.BuildingStar,
)<CmdRankType> {
  protected override onInitUI(): void {
    const { btnGoto, btnLater, figure, imgIcon, labRank } = this.ui;
    const { label, trophy } = rankingStyle(this.args);
    imgIcon.skin = trophy;
    labRank.text = StringUtil.format(Language.bestOf, label);
    void figure.wear(DressProxy.re.getDressClothes());
    celebrate(this.ui, 'rare');
    btnLater.clickHandler = () => this.destroy();
    btnGoto.clickHandler = async () => {
      if (!(await submit(btnGoto, () => BuildingStarProxy.re.sendBuildingStarInfo()))) return;
      pushView(btnGoto, 'BuildingStarTheatreStageView');
      this.destroy();
    };
  }
}
