/*
 * Shows how far the player is from the next popularity level, lets the player move up, and offers
 * the reward of the season task. Server messages and changes in goods lead to `updateUI`, which
 * redraws everything from the proxy and the item store, so the view keeps no state of its own. A
 * tap on the promotion button only sends a request, and the new level appears when the answer
 * triggers the next redraw.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { CLAIM_STATES } from '#kit/view/claim';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarCoffeeTableMainViewUI } from '#ui/buildingStar/BuildingNewStarCoffeeTableMainView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarLevelRefMgr } from '../BuildingStarRefs';
import { SEASON_TASK, ZI_MING } from '../BuildingStarRules';
import { BuildingStarUtil } from '../BuildingStarUtil';

/** Popularity view ("coffee table" in code). The player raises the popularity level here. */
export class BuildingNewStarCoffeeTableMainView extends view(
  BuildingNewStarCoffeeTableMainViewUI,
  eOpenRefId.BuildingStar,
) {
  /**
   * Goods changes are included because the points shown are an item count, not part of the
   * theatre's messages.
   */
  protected override listens(): EventHandlers {
    return onAny(
      [
        CmdCode.ItemBc,
        CmdCode.BuildingStarInfo,
        CmdCode.BuildingStarLevelUp,
        CmdCode.BuildingStarLevelReward,
        CmdCode.BuildingStarSeasonTaskReward,
        CmdCode.BuildingStarSeasonTaskChangeBc,
      ],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const { boxBecome, boxFemale, boxQualifications, btnPromotion, viewTitle } = this.ui;
    viewTitle.setData();
    void boxFemale.wear(DressProxy.re.getDressClothes());
    boxBecome.on('click', this, () => pushView(boxBecome, 'BuildingStarBecomeFamousMainView'));
    boxQualifications.on('click', this, () => pushView(boxQualifications, 'BuildingStarRankDialog'));
    btnPromotion.clickHandler = () => this.levelUp();
  }

  /**
   * At the highest level there is no row for `level + 1`. `target` then falls back to the current
   * row, so the labels and the bar still have a number to show.
   */
  private get levels() {
    const { it } = BuildingStarLevelRefMgr;
    const { popularityLevel: level } = BuildingStarProxy.re.buildingStarMainVO;
    const next = it.getBuildingStarLevelRefDictRefById(level + 1);
    return { next, target: next ?? it.getBuildingStarLevelRefDictRefById(level) };
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { next, target } = this.levels;
    const known = ItemUtils.getResItemNum(ZI_MING);
    const needed = target?.needCount ?? 0;
    const isKnown = known >= needed;
    ui.labTalKnownNum.text = `/${needed}`;
    ui.labCurKnownNum.text = MathUtil.brief(known);
    ui.labCurKnownNum.color = isKnown ? '#ae5525' : '#ff4040';
    ui.labCurKnownNum.strokeColor = '#fbfbe4';
    // A level that needs nothing counts as full, which also avoids a division by zero. With 45 of
    // 60 points the bar stands at 0.75.
    ui.proCurKnown.value = needed ? known / needed : 1;
    // Only the highest level turns the button gray. With too few points it stays active, and
    // `levelUp` explains the refusal with a tip.
    ui.btnPromotion.gray = next === null;
    RPMgr.setIcon(next !== null && isKnown, ui.btnPromotion);
    RPMgr.setIcon(BuildingStarUtil.isRewardCoffee(), ui.boxBecome);
    this.showSeasonTask();
  }

  private showSeasonTask(): void {
    const { re } = BuildingStarProxy;
    const { seasonTaskProgress: now, seasonTaskState } = re.buildingStarMainVO;
    const { goal, reward, way } = SEASON_TASK;
    this.ui.seasonTask.dataSource = {
      label: StringUtil.format(Language.seasonTask, goal),
      now,
      goal,
      way,
      state: CLAIM_STATES[seasonTaskState],
      rewards: ItemUtils.design2itemList(reward),
      // The claim only sends the request. Its answer is among the codes in `listens`, so the
      // redraw there updates the state of the task.
      take: () => re.sendBuildingStarSeasonTaskRewardyReq(),
    };
  }

  /**
   * Reads the level and the points again at the time of the tap. The check for a missing next
   * level has to come first, since the second one reads its `needCount`.
   */
  private async levelUp(): Promise<void> {
    const { next } = this.levels;
    if (!next) gameHooks.showTips(Language.y110);
    else if (ItemUtils.getResItemNum(ZI_MING) < next.needCount) gameHooks.showTips(Language.x124);
    else await submit(this.ui.btnPromotion, () => BuildingStarProxy.re.sendBuildingStarLevelUpReq());
  }
}
