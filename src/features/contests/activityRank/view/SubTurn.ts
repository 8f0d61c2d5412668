import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { clock } from '#engine/Clock';
import { Markup } from '#engine/text/markup';
import { serverName } from '#features/contests/rank/serverName';
import { type PointGoal, showGoalBoxes } from '#features/town/task/view/showGoalBoxes';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { confirmCost } from '#kit/view/ask';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView } from '#kit/view/tap';
import { DynamicLotteryTimes } from '#protocol/net';
import { SubTurnUI } from '#ui/activityRank/SubTurn';
import { ActivityRankProxy } from '../ActivityRankProxy';
import { type ForwardRankConfig, isGoalReady } from '../ActivityRankRules';
import { type ForwardRankVO, goalProgress } from '../ForwardRankVO';
import { SpendingContestTab } from './SpendingContestTab';

const NEWS_MS = 2000;
const GRAND = 1;
const SPECIAL = 2;

const first = (reward: string): ItemVO[] => ItemUtils.design2itemList(reward).slice(0, 1);

/** Tab with the prize wheel. */
export class SubTurn extends view(SubTurnUI, 0, SpendingContestTab) {
  private page: LotteryPage | null = null;
  /**
   * True while the prize wheel turns. The prizes, reward boxes and winners are updated only after the wheel has
   * stopped.
   */
  private isTurning = false;
  private wonRefIds: readonly number[] = [];

  private get record(): ForwardRankVO | undefined {
    return ActivityRankProxy.re.records.get();
  }

  protected override onInitUI(): void {
    const { btnMe, btnMsg, imgRank, list, wheel } = this.ui;
    this.page = bindLotteryPage(this.ui, {
      cost: (times) => this.costOf(times),
      isFree: () => false,
      send: (times) => this.draw(times),
      play: async (prizes) => {
        if (prizes.length === 1) await wheel.turnTo(this.slotOf(this.wonRefIds[0]));
      },
      ended: () => {
        this.isTurning = false;
        this.updateUI();
      },
    });
    imgRank.on('click', this, () => pushView(imgRank, 'DialogRank'));
    btnMe.on('click', this, () => this.showRecords());
    btnMsg.on('click', this, () => this.showOdds());
    clock.loop(NEWS_MS, list, () => {
      if (list.length > 1) list.tweenTo((list.startIndex + 1) % list.length);
    });
  }

  protected show(
    { lotteryInfo, rows, serverRecords }: ForwardRankVO,
    { lotteryScore, probability }: ForwardRankConfig,
  ): void {
    const { bar, btnMsg, lbGain, lblScore, list, wheel } = this.ui;
    btnMsg.visible = probability !== '';
    lbGain.text = StringUtil.format(Language.forwardGain, lotteryScore);
    if (this.isTurning) return;
    list.array = serverRecords.map(({ playerName, reward, serverId }) => ({
      playerName: `${serverName(serverId)} ${playerName}`,
      itemReward: reward.map(({ count, itemRefId }) => `1_${itemRefId}_${count}`).join(),
    }));
    const prizes = rows.wheel.map((row) => ({ ...row, items: first(row.reward) }));
    const marked = (mark: number) => prizes.flatMap(({ isGrand, items }) => (isGrand === mark ? items : []));
    wheel.show(
      prizes.flatMap(({ items }) => items),
      marked(GRAND),
      marked(SPECIAL),
    );
    const { now, taken } = goalProgress(lotteryInfo);
    lblScore.text = StringUtil.format(Language.forwardScore, now);
    showGoalBoxes(
      bar,
      now,
      rows.wheelSteps.map(
        (step): PointGoal => ({
          need: step.goal,
          state: taken.includes(step.refId) ? 'done' : isGoalReady(step, now, taken) ? 'ready' : 'open',
          rewards: ItemUtils.design2itemList(step.reward),
          condition: StringUtil.format(Language.w24, step.goal),
          take: () => ActivityRankProxy.re.sendForwardRankLotteryProcessReward(step.refId),
        }),
      ),
    );
    this.page?.refresh();
  }

  private costOf(times: number): ItemVO[] {
    const { oneLotteryCost = '', tenLotteryCost = '' } = this.record?.config ?? {};
    return ItemUtils.design2itemList(times === 1 ? oneLotteryCost : tenLotteryCost);
  }

  private slotOf(refId: number | undefined): number {
    const slot = this.record?.rows.wheel.findIndex((row) => row.refId === refId) ?? 0;
    return Math.max(0, slot);
  }

  private async draw(times: number): Promise<ItemVO[]> {
    if (!(await confirmCost(this.costOf(times), StringUtil.format(Language.forwardTurn, times)))) return [];
    this.isTurning = true;
    const { ONE_TIMES, TEN_TIMES } = DynamicLotteryTimes;
    const { refIds, reward } = await ActivityRankProxy.re.sendForwardRankLottery(times === 1 ? ONE_TIMES : TEN_TIMES);
    this.wonRefIds = refIds;
    return ItemUtils.server2itemList(reward);
  }

  private showRecords(): void {
    const itemList = (this.record?.playerRecords ?? []).flatMap(({ reward }) => ItemUtils.server2itemList(reward));
    pushView(this.ui.btnMe, 'CommonRewardPreviewDialog', { title: Language.forwardWon, itemList });
  }

  private showOdds(): void {
    const odds = (this.record?.config?.probability ?? '').split('#').map((entry) => {
      const [id = 0, count = 0, percent = 0] = entry.split('_').map(Number);
      const { itemName, orderColor } = new ItemVO(id);
      return HtmlTextUtil.color(StringUtil.format(Language.forwardOdd, itemName, count, percent), orderColor).source;
    });
    UIHelper.showSysDescView(0, Markup.ours(odds.join('<br/>')), Language.forwardOdds);
  }
}
