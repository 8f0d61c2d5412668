/*
 * Shows the line-up held by the week's object and leads to the two places where it is changed: the
 * wardrobe for clothes and the backstage dialog for partners. Both send clothes and partners in
 * one request, so each passes on the half it doesn't change. The dialog keeps no copy of its own
 * and reads everything again after a save or when the backstage dialog closes.
 */
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { runContest } from '#features/wardrobe/dress/runContest';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { closeAt } from '#kit/view/closeAt';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarSchemeDialogUI } from '#ui/buildingNewStar/BuildingNewStarSchemeDialog';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { buildingNewStarCtrl } from '../badges';
import { lineUpScore } from '../NewStarRules';
import { showWantedLineUp } from './showWantedLineUp';
import { newStarSchedule } from './weekDays';

/**
 * Number of cells in the partner list, whether or not they are filled.
 */
const PARTNER_SLOTS = 3;
/**
 * Placeholder that the list receives for a place without a partner.
 */
const EMPTY_SLOT = -1;

/** Dialog to choose the outfit and the partners with which the player competes in the week's auditions. */
export class BuildingNewStarSchemeDialog extends view(BuildingNewStarSchemeDialogUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    // The notification also arrives when the backstage dialog is cancelled, so the restored
    // partners are drawn as well.
    return onAny([NotifyName.BUILDING_NEW_STAR_AUDITION_PRESERVE, CmdCode.BuildingStarNewLineUpSave], this.updateUI);
  }

  protected override onInitUI(): void {
    const { btnChange, btnStage } = this.ui;
    closeAt(this, newStarSchedule().audition.end);
    // Both badges hang below the same battle node and differ only in the last part of the path.
    const badge = (part: string): string =>
      buildingNewStarCtrl.path(RPPath.BuildingStarNew_Drama, RPPath.BuildingStarNew_Audition_Battle, part);
    RPMgr.setNode(btnChange, badge(RPPath.BuildingStarNew_Audition_Battle_Clothing));
    RPMgr.setNode(btnStage, badge(RPPath.BuildingStarNew_Audition_Battle_Talent));
    btnChange.clickHandler = () => void this.dress();
    btnStage.clickHandler = () => pushView(btnStage, 'BuildingNewStarBackstageSelectDialog');
  }

  protected override updateUI(): void {
    const { ui } = this;
    const week = BuildingStarNewProxy.re.getBuildingNewStarMainVO;
    const clothes = week.getSelectClothingRefIds();
    const partners = week.getSelectBehindTalents();
    showWantedLineUp(ui);
    void ui.figure.wear(clothes);
    ui.imgTips.visible = clothes.length === 0;
    ui.listItem.array = clothes.map((piece) => new ItemVO(piece, 1));
    // Pads the list to a fixed length: two partners 12 and 40 become 12, 40, -1. Partners beyond
    // the third place would not be shown.
    ui.listPlayer.array = Array.from({ length: PARTNER_SLOTS }, (_, place) => partners[place] ?? EMPTY_SLOT);
    ui.lblScore.text = `${week.getClothingScore()}`;
    ui.labAddition.text = `+${week.getTalentInfoTotal()}%`;
    // The total is worked out from the clothing score and the separate additions, not from the
    // rounded texts of the labels above.
    ui.lblTotalScore.text = `${lineUpScore(week.getClothingScore(), week.additions)}`;
  }

  /** Opens the wardrobe to choose an outfit for the auditions. The choice is saved immediately. */
  private async dress(): Promise<void> {
    const { re } = BuildingStarNewProxy;
    const week = re.getBuildingNewStarMainVO;
    const from = 'BuildingNewStarSchemeDialog';
    // The clothes chosen so far go along as extra. The callback below runs with the clothes picked
    // in the wardrobe.
    await runContest(
      { type: DressType.BuildingNewStar, from, extra: week.getSelectClothingRefIds() },
      async (clothes) => {
        // An empty outfit is refused here, before any request is sent, so the saved line-up stays
        // as it was.
        if (clothes.length === 0) {
          gameHooks.showTips(Language.x165);
          return false;
        }
        // Partners and rank reward are sent unchanged. The await keeps the success tip from
        // appearing before the request has finished, or at all if it throws.
        await re.sendBuildingStarNewLineUpSave(clothes, week.getSelectBehindTalents(), week.rankReward);
        gameHooks.showTips(Language.p326);
        return null;
      },
    );
  }
}
