/*
 * Shows one stage and starts attempts at it, either with a chosen outfit or as quick attempts
 * without one. `begin` fills the fixed parts, binds the buttons and requests the ranking once;
 * `show` works out stars, tries and button states from the record on each redraw. Rewards of quick
 * attempts come back through a notification that opens their own view, whereas a judged contest
 * closes this one. Tickets are bought through a count dialog limited by what is left of the pack.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { whilePlaying } from '#features/activities/activity/view/whilePlaying';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { runContest } from '#features/wardrobe/dress/runContest';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { askBuyCount } from '#kit/view/ask';
import { pushView, submit } from '#kit/view/tap';
import type { CmdObservatoryStageRankInfo } from '#protocol/net';
import { ObservatoryLevelDetailsUI } from '#ui/observatory/ObservatoryLevelDetails';
import { ObservatoryProxy } from '../ObservatoryProxy';
import type { ObservatoryStage } from '../ObservatoryRefMgr';
import { MAX_QUICK_ATTEMPTS, MAX_STAGE_STARS, starRewardsOf } from '../ObservatoryRules';
import type { ObservatoryVO } from '../ObservatoryVO';
import { EObservatoryShopType } from '../tables';
import { formatAstrologyBonus } from './addition';
import { ObservatoryPage } from './ObservatoryPage';
import { showFreeAttempts } from './showFreeAttempts';

const ENOUGH = '#22904a';
/**
 * The last rank that is shown as a picture.
 */
const ON_PODIUM = 3;

/**
 * The parts of a star cell that the render handler in `show` fills.
 */
interface StarCell {
  readonly item: ItemBox;
  readonly imgTick: Image;
  readonly lblStar: Label;
}

interface RankCell {
  readonly imgRank: Image;
  readonly lblRank: Label;
  readonly lblName: Label;
  readonly lblScore: Label;
}

/** A contest stage of the star map: its rewards, the ranking, and buttons for a contest or for quick attempts. */
export class ObservatoryLevelDetails extends view(ObservatoryLevelDetailsUI, 0, ObservatoryPage)<
  readonly [stage: ObservatoryStage, activityId: string]
> {
  /**
   * The id is the second argument here, after the stage.
   */
  protected override getActivityId(): string {
    return this.args[1];
  }

  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      // The rewards are taken from this event, not from the response in `sendQuickAttempts`.
      [NotifyName.ObservatoryAutoReward]: (won) => pushView(this.ui.btnAuto, 'ObservatoryAutoReward', won),
    };
  }

  private get stage(): ObservatoryStage {
    return this.args[0];
  }

  protected override begin(record: ObservatoryVO): void {
    const { ui, stage } = this;
    const [, activityId] = this.args;
    this.setTitle(stage.barrierName);
    ui.lblDesc.text = stage.desc;
    ui.listAuto.array = ItemUtils.design2itemList(stage.reward);
    // Reads the row from the list at render time, so it can be set before the ranking arrives.
    ui.listRank.renderHandler = (cell: RankCell, i: number) => showRank(cell, ui.listRank.array[i]);
    ui.btnAuto.clickHandler = whilePlaying(record, () => this.sendQuickAttempts(1));
    // The count is worked out on the tap, not when the view opens, so it follows tries that were
    // used or bought meanwhile. With 4 tries left and a higher maximum, it asks for 4.
    ui.btnAuto1.clickHandler = whilePlaying(record, () =>
      this.sendQuickAttempts(Math.min(MAX_QUICK_ATTEMPTS, record.triesFor(stage))),
    );
    ui.btnChallenge.clickHandler = whilePlaying(record, () => this.enterContest());
    ui.btnAdd.clickHandler = whilePlaying(record, () => this.buyTickets(record));
    ui.imgTicket.skin = new ItemVO(eCURRENCY_INITIAL_TYPE.ObservatoryTicket, 1).getItemIcon();
    void this.askRanks(activityId);
  }

  protected override show(record: ObservatoryVO): void {
    const { ui, stage } = this;
    const { addition, refMgr } = record;
    // A stage without an entry in the record counts as not passed, with 0 stars.
    const { passed = false, starCount = 0 } = record.getStageInfo(stage.refId) ?? {};
    const tries = record.triesFor(stage);
    ui.imgBuff.visible = addition !== 0;
    ui.lblBuff.text = StringUtil.format(Language.m105, formatAstrologyBonus(addition));
    // Set again on each redraw because it captures `starCount`, and set before the array so that
    // the cells use the new value. With 2 stars, the cells at index 0 and 1 get a tick and the one
    // at index 2 does not. Each cell shows only the first item of its reward.
    ui.listStar.renderHandler = ({ item, imgTick, lblStar }: StarCell, i: number) => {
      item.setData(ItemUtils.design2itemList(starRewardsOf(stage)[i])[0]);
      imgTick.visible = i < starCount;
      lblStar.text = StringUtil.format(Language.m108, Language.NumCN[i + 1]);
    };
    ui.listStar.array = starRewardsOf(stage);
    showFreeAttempts(ui, record, ENOUGH);
    ui.lblTips.visible = !passed;
    ui.boxFree.visible = passed;
    // Tries limit the contest only after the stage has been passed. Until then the button stays
    // enabled even with 0 tries.
    ui.btnChallenge.disabled = passed && tries <= 0;
    // Quick attempts need the full number of stars and at least one try.
    ui.btnAuto.disabled = starCount < MAX_STAGE_STARS || tries <= 0;
    // Offered from 2 tries upwards, since `btnAuto` already covers a single attempt.
    ui.btnAuto1.visible = starCount >= MAX_STAGE_STARS && tries > 1;
    ui.btnAuto1.label = StringUtil.format(Language.m99, Math.min(MAX_QUICK_ATTEMPTS, tries));
    // A missing pack and a pack with a count of 0 both hide the button.
    ui.btnAdd.visible = (refMgr.getShopRefsByType(EObservatoryShopType.Stargazing)[0]?.count ?? 0) !== 0;
    ui.lblTicket.text = MathUtil.brief(ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.ObservatoryTicket));
  }

  private async askRanks(activityId: string): Promise<void> {
    const { rankInfos } = await ObservatoryProxy.re.sendObservatoryStageRank(activityId, this.stage.refId);
    // The view may have been closed while the request was under way; its list must not be touched
    // then.
    if (!this.ui.destroyed) this.ui.listRank.array = rankInfos;
  }

  private async sendQuickAttempts(count: number): Promise<void> {
    const { args, ui } = this;
    const [{ refId }, activityId] = args;
    // The count picks the button to lock, so a count of 1 uses `btnAuto` whichever button was
    // tapped.
    const button = count > 1 ? ui.btnAuto1 : ui.btnAuto;
    await submit(button, () => ObservatoryProxy.re.sendObservatoryStageBattle(activityId, refId, [], count));
  }

  /**
   * Lets the player choose an outfit and enter the contest. Closes this view after the contest, so that the star map
   * shows the result.
   */
  private async enterContest(): Promise<void> {
    // Two different ids are in play: `conditionRefId` goes to the contest as `stage`, while the
    // server request takes `refId`.
    const [{ conditionRefId: stage, refId }, activityId] = this.args;
    // Becomes true only once the server has answered. If the player leaves before that, this view
    // stays open.
    let isJudged = false;
    await runContest({ type: DressType.Level, from: this.mediatorName, stage }, async (clothes) => {
      const { battleInfo, rewards } = await ObservatoryProxy.re.sendObservatoryStageBattle(activityId, refId, clothes);
      isJudged = true;
      // Without battle info the contest gets that empty value instead of a result.
      return battleInfo && { stage, info: battleInfo, rewards };
    });
    if (isJudged) this.destroy();
  }

  private async buyTickets({ activityId, refMgr, shopInfos }: ObservatoryVO): Promise<void> {
    const [pack] = refMgr.getShopRefsByType(EObservatoryShopType.Stargazing);
    const [goods] = ItemUtils.design2itemList(pack?.reward);
    const [price] = ItemUtils.design2itemList(pack?.cost);
    // Nothing can be offered unless the pack, its goods and its price are all there.
    if (!pack || !goods || !price) return;
    // With a limit of 5 and 2 bought, the dialog offers up to 3.
    const max = pack.count - shopInfos.of(pack.refId);
    if (max <= 0) {
      gameHooks.showTips(Language.p960);
      return;
    }
    const count = await askBuyCount({ goods, price, max });
    // A count of 0 sends no request.
    if (count > 0)
      await submit(this.ui.btnAdd, () => ObservatoryProxy.re.sendObservatoryShopBuy(activityId, pack.refId, count));
  }
}

/** Shows a row of the ranking. The first three ranks are shown as pictures, all others as numbers. */
function showRank(cell: RankCell, info: CmdObservatoryStageRankInfo): void {
  const { playerName, rank, score } = info;
  const isHigh = rank <= ON_PODIUM;
  cell.imgRank.visible = isHigh;
  // Rank 2 gives "ui/rank/phb_pm_02.png". Lower ranks clear the skin, because a reused cell could
  // still hold a picture.
  cell.imgRank.skin = isHigh ? `ui/rank/phb_pm_0${rank}.png` : '';
  cell.lblRank.visible = !isHigh;
  cell.lblRank.text = `${rank}`;
  cell.lblName.text = playerName;
  cell.lblScore.text = MathUtil.brief(longToNumber(score));
}
