import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { SubRankUI } from '#ui/activityRank/SubRank';
import { ActivityRankProxy } from '../ActivityRankProxy';
import { currentStep, type ForwardRankConfig, isGoalReady, parseScoreItems, rankCount } from '../ActivityRankRules';
import { ownsScoreItem } from '../badges';
import { type ForwardRankVO, goalProgress } from '../ForwardRankVO';
import { forwardRankRows } from './forwardRankRows';
import { SpendingContestTab } from './SpendingContestTab';

const { format } = StringUtil;

/** Tab with today's spending contest: ranking, rank rewards and the player's score. */
export class SubRank extends view(SubRankUI, 0, SpendingContestTab) {
  protected override onInitUI(): void {
    const { btnRefresh } = this.ui;
    btnRefresh.clickHandler = () => submit(btnRefresh, () => this.refresh());
  }

  override byTabChanged(): void {
    void this.refresh();
  }

  private refresh() {
    this.ui.lbRefreshed.text = format(Language.forwardSince, TimerUtils.timeFormat(TimerUtils.serverTime, 'hh:mm'));
    return ActivityRankProxy.re.sendForwardRank();
  }

  protected show(record: ForwardRankVO, config: ForwardRankConfig): void {
    const { btnGo, imgBanner, lbName, lbScores, lbTime, list } = this.ui;
    imgBanner.skin = bannerOf(config);
    lbName.text = config.name;
    lbTime.text = record.next ? format(Language.w8, record.next.name) : '';
    const items = parseScoreItems(config).map(({ id, score }) => format(Language.w25, new ItemVO(id).itemName, score));
    lbScores.text = format(Language.forwardToday, items.join('，'));
    btnGo.clickHandler = () => GetWayMgr.it.pushMediatorOfIdWithoutArgs(config.fnId);
    RPMgr.setIcon(ownsScoreItem(record), btnGo);
    this.showTarget(record);
    this.showStep(record);
    list.array = forwardRankRows(record.rows.places, record.infos);
  }

  /** Shows the player's rank, and the score needed for the next rank. */
  private showTarget({ infos, myRankInfo, rows, score }: ForwardRankVO): void {
    const { lblLastName, lblLastScore, lblRank, lblScore } = this.ui;
    const own = myRankInfo?.myRank ?? -1;
    lblRank.text = own > 0 ? format(Language.p508, own) : Language.p174;
    lblScore.text = format(Language.forwardScore, score);
    const place = own > 0 ? Math.max(1, own - 1) : rankCount(rows.places);
    const [ahead] = forwardRankRows(rows.places, infos).slice(place - 1, place);
    const holder = infos.find(({ rank }) => rank === place);
    lblLastName.text =
      own === 1 ? Language.forwardFirst : format(Language.forwardAhead, place, holder?.playerName ?? Language.w21);
    const needed = holder ? longToNumber(holder.playerScore) : (ahead?.enterScore ?? 0);
    lblLastScore.text = format(Language.forwardScore, needed);
  }

  private showStep({ rows, score, scoreInfo }: ForwardRankVO): void {
    const { step: row } = this.ui;
    const { taken } = goalProgress(scoreInfo);
    const step = currentStep(rows.steps, score, taken);
    // Hide the row when all of today's goals are claimed. `taken` may also contain goals of other days.
    row.visible = rows.steps.some(({ refId }) => !taken.includes(refId));
    if (!step) return;
    row.dataSource = {
      label: format(Language.forwardGoal, step.goal),
      goal: step.goal,
      now: score,
      state: isGoalReady(step, score, taken) ? 'ready' : 'open',
      rewards: ItemUtils.design2itemList(step.reward),
      take: () => ActivityRankProxy.re.sendForwardRankScoreProcessReward(step.refId),
    };
  }
}

/** Path of the banner picture. Operators can configure a full path instead of a picture name. */
const bannerOf = ({ banner }: ForwardRankConfig): string =>
  banner.includes('/') ? banner : PathUtil.getMainCityChallengeRankBgUrl(banner);
