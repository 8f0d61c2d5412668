import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { ActivityTaskRow } from '#features/activities/activity/ActivityTasks';
import { normalizeDayTask } from '#features/activities/activity/RowRules';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { bindDayPages, type DayPage } from '#features/activities/activity/view/bindDayPages';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { SevenDayActivityViewUI } from '#ui/sevenDayGoals/SevenDayActivityView';
import { currentGoalDay, GOAL_DAYS, msUntilGoalsEnd, msUntilRewardsEnd } from '../firstDays';
import { SevenDayActivityDyProxy, type SevenDayRecord } from '../SevenDayActivityDyProxy';
import { createPackWithPoints, createPointRewardRows, packPurchasesLeft } from './rows';

const { SevenDayActivity } = CmdEnumActivityType;
const ABOVE_GROUND = 1;

/** Daily tasks and gift packs for a new player's first seven days. Both grant points, which unlock clothes. */
export class SevenDayActivityView extends activityPage(
  SevenDayActivityViewUI,
  SevenDayActivity,
  eOpenRefId.sevenDayActivity,
) {
  private refresh = (): void => {};

  protected override listens(): EventHandlers {
    const { SevenDayActivityInfo, SevenDayActivityTaskBc, SevenDayActivityTaskReward } = CmdCode;
    const { SevenDayActivityPurchaseGift, SevenDayActivityActiveReward, ItemBc } = CmdCode;
    return {
      ...onAny([SevenDayActivityInfo, SevenDayActivityTaskBc, SevenDayActivityTaskReward], this.updateUI),
      ...onAny([SevenDayActivityPurchaseGift], this.updateUI),
      ...onAny([ItemBc, SevenDayActivityActiveReward], this.showPhase),
    };
  }

  protected override onInitUI(): void {
    const { re } = SevenDayActivityDyProxy;
    const activity = bindActivity(this, SevenDayActivity);
    const record = re.records.get();
    if (!activity || !record) return;
    const { btnAllGift, listDayTab, listTaskTab, txtRewardTime, txtTaskTime } = this.ui;
    this.refresh = bindDayPages(listDayTab, listTaskTab, {
      count: GOAL_DAYS,
      today: currentGoalDay,
      pages: (day) => this.pages(record, day),
      refuse: (day) => gameHooks.showTips(StringUtil.format(Language.p659, numberToChinese(day))),
    });
    txtTaskTime.untilOver(TimerUtils.serverTime + msUntilGoalsEnd());
    txtRewardTime.untilOver(TimerUtils.serverTime + msUntilRewardsEnd());
    btnAllGift.clickHandler = () => pushView(btnAllGift, 'SevenDayActivityAllGiftView');
    void this.dress(record);
    void re.sendCmdSevenDayActivityInfoReqMsg(activity.activityId);
  }

  protected override updateUI(): void {
    const isKnown = SevenDayActivityDyProxy.re.records.get()?.isKnown ?? false;
    this.ui.boxAll.visible = isKnown;
    if (!isKnown) return;
    this.refresh();
    this.showPhase();
  }

  /** Dresses the preview figure in all clothes that players can get for points. */
  private async dress({ points }: SevenDayRecord): Promise<void> {
    const clothes = points
      .flatMap(({ reward }) => ItemUtils.design2itemList(reward)[0]?.itemRefId ?? [])
      .sort((a, b) => a - b);
    await this.ui.boxPreview.wear(clothes);
    this.setFemaleBg(clothes, ABOVE_GROUND);
  }

  /** Tabs of a day. Each lists either tasks or gift packs. */
  private pages(record: SevenDayRecord, day: number): DayPage[] {
    const { tasks: done } = record;
    const rows = [...record.packs, ...record.goals].filter(({ days }) => days === day);
    const names = new Map(rows.sort((a, b) => a.type - b.type).map(({ type, typeName }) => [type, typeName]));
    return [...names].map(([kind, name]) => {
      const isHere = ({ days, type }: { readonly days: number; readonly type: number }) =>
        days === day && type === kind;
      const [packs, tasks] = [record.packs.filter(isHere), record.goals.filter(isHere).map(normalizeDayTask)];
      const sells = packs.length > 0;
      return {
        name,
        isReady: !sells && done.isReady(tasks),
        isDone: sells ? packs.every((pack) => packPurchasesLeft(record, pack) === 0) : done.isDone(tasks),
        show: (isTurned) => this.showRows(record, packs, tasks, isTurned),
      };
    });
  }

  private showRows(
    record: SevenDayRecord,
    packs: SevenDayRecord['packs'],
    tasks: readonly ActivityTaskRow[],
    isTurned: boolean,
  ): void {
    const { listPackage, listTask } = this.ui;
    const { activityId } = record.activity;
    const take = (id: number) => SevenDayActivityDyProxy.re.sendCmdSevenDayActivityTaskRewardReqMsg(activityId, id);
    listPackage.visible = packs.length > 0;
    listTask.visible = packs.length === 0;
    listPackage.array = packs.map((pack) => createPackWithPoints(record, pack));
    listTask.array = record.tasks.claims(tasks, msUntilGoalsEnd() <= 0, take);
    if (isTurned) for (const list of [listPackage, listTask]) list.scrollTo(0);
  }

  /** Shows the next reward for points: the first unclaimed one, or the last one if all are claimed. */
  private showPhase(): void {
    const { btnAllGift, btnTakeClothes, imgItem, pbGuage, txtClothesName, txtGuage } = this.ui;
    const phases = createPointRewardRows().sort((a, b) => a.goal - b.goal);
    const phase = phases.find(({ state }) => state !== 'done') ?? phases.at(-1);
    if (!phase) return;
    const { goal, now, rewards, state, take } = phase;
    const isReady = state === 'ready';
    pbGuage.value = now / goal;
    txtGuage.text = `${MathUtil.brief(now)}/${goal}`;
    txtClothesName.text = rewards[0]?.itemName ?? '';
    imgItem.setData(rewards[0]);
    btnTakeClothes.label = state === 'done' ? Language.p201 : Language.p200;
    btnTakeClothes.disabled = !isReady;
    btnTakeClothes.clickHandler = () => submit(btnTakeClothes, take);
    RPMgr.setIcon(isReady, btnTakeClothes);
    RPMgr.setIcon(
      phases.some((one) => one.state === 'ready'),
      btnAllGift,
    );
  }
}
