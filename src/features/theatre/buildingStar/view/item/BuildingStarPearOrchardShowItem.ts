/*
 * Draws one act of a play and starts it from the button. `setData` compares the act with the stage
 * records of the signed audition and with the current cast, then keeps the act and a blocking tip
 * in `act` and `reason`. `start` relies on these two fields from the last `setData`, but reads the
 * cast afresh on each call. Once its checks pass, it hands `playStage` the callbacks that send the
 * start, process and battle requests.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { submit } from '#kit/view/tap';
import { BuildingStarPearOrchardShowItemUI } from '#ui/buildingStar/item/BuildingStarPearOrchardShowItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import type { TroupeAct } from '../../BuildingStarRefs';
import { actBlockers, JI_JI, PI_LAO, XIN_QING } from '../../BuildingStarRules';
import { playStage } from '../../playStage';

/** Names of the rest breaks that restore mood or enthusiasm, or reduce fatigue, by item id. */
const RESTS: Readonly<Record<number, string>> = {
  [XIN_QING]: Language.restTea,
  [JI_JI]: Language.restPractice,
  [PI_LAO]: Language.restBath,
};

/** Act of the play for which the player has a contract. */
export class BuildingStarPearOrchardShowItem extends BuildingStarPearOrchardShowItemUI {
  private act: TroupeAct | undefined;
  /** Tip that explains why the act can't be played; empty if the player can start the act. */
  private reason = '';

  constructor() {
    super();
    this.palCount.vScrollBar.on('change', this, this.showArrows);
    this.btnStartShow.clickHandler = () => this.start();
  }

  set dataSource(act: TroupeAct) {
    this.setData(act);
  }

  setData(act: TroupeAct): void {
    const { cast, buildingStarAuditionVO: audition } = BuildingStarProxy.re;
    const played = audition.getStage(audition.nowSignAuditionId, act.stageId);
    // The cost of an act is paid when the act starts, so the requirements no longer matter after that.
    const isBegun = cast?.curStage === act.stageId;
    const unfit = isBegun ? [] : actBlockers(act, ItemUtils.getResItemNum);
    const isFit = unfit.length === 0;
    // Act 1 has no predecessor; a later act needs a record of the act before it. With a record for
    // act 1 alone, act 2 is next and act 3 is not.
    const isNext = act.stageId === 1 || audition.getStage(audition.nowSignAuditionId, act.stageId - 1) !== undefined;
    this.act = act;
    // The order decides which tip wins: an act with a record has none, and an act whose turn
    // hasn't come shows that tip even if the player is unfit as well.
    this.reason = played ? '' : !isNext ? Language.x113 : !isFit ? Language.x66 : '';
    this.labName.text = act.stageTitle;
    this.labCount.text = act.stageDesc;
    this.imgScore.visible = played !== undefined;
    this.labScore.text = `${longToNumber(played?.score)}`;
    this.btnStartShow.visible = !played;
    this.btnStartShow.gray = this.reason !== '';
    this.labState.visible = !played && !isFit;
    this.labState.text = StringUtil.format(Language.restFirst, unfit.map((item) => RESTS[item]).join(Language.w171));
    this.listItem.visible = !played && isFit && !isBegun;
    this.listItem.array = ItemUtils.design2itemList(act.enterCost);
    // Stars are shown by index: a result of 2 shows children 0 and 1 and hides the rest. Without a
    // record, all are hidden.
    for (const [i, star] of this.viewStar2.children.entries()) star.visible = i < (played?.star ?? 0);
    this.palCount.refresh();
    // The arrows are worked out after the refresh, so that they follow the scroll bar as it stands
    // with this act's content.
    this.showArrows();
  }

  private showArrows(): void {
    const { value, min, max } = this.palCount.vScrollBar;
    // The comparisons are strict, so an arrow disappears at its own end of the range, and both are
    // hidden when `min` equals `max`.
    this.imgArrow1.visible = value > min;
    this.imgArrow2.visible = value < max;
  }

  private async start(): Promise<void> {
    const { act, reason } = this;
    const { re } = BuildingStarProxy;
    const { cast } = re;
    // A missing act or cast can come with an empty `reason`; the second text is shown then.
    if (!act || reason || !cast) {
      gameHooks.showTips(reason || Language.x102);
      return;
    }
    const { auditionId, curStage, passPlot } = cast;
    // `reason` can't catch this case: it is empty for an act with a record, and it dates from the
    // last `setData`. The cast's own stages are therefore checked at the moment of the tap.
    if (cast.stages.some(({ stageId }) => stageId === act.stageId)) {
      gameHooks.showTips(Language.x101);
      return;
    }
    await submit(this.btnStartShow, () =>
      playStage(act, {
        begun: curStage > 0,
        told: curStage > 0 && passPlot,
        // `auditionId` was copied before the play began, so all three requests name the same
        // audition even if the proxy's cast changes in the meantime.
        start: () => re.sendBuildingStarCastStartReq(auditionId, act.stageId),
        process: (option) => re.sendBuildingStarCastProcessReq(auditionId, option),
        battle: (clothes) => re.sendBuildingStarCastBattleReq(auditionId, clothes),
      }),
    );
  }
}
