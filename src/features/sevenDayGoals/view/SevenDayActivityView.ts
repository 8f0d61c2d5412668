import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import { markDone } from '#kit/tab/markDone';
import { bindTabs } from '#kit/view/bindTabs';
import { ask, open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { SevenDayActivityViewUI } from '#ui/sevenDayActivity/SevenDayActivityView';
import { activityView } from '../../activity/view/activityView';
import { DayStrip } from '../../activity/view/DayStrip';
import { pointsFor } from '../../task/TaskProxy';
import { SevenDayActivityDyProxy } from '../SevenDayActivityDyProxy';
import { type GoalTab, isPackage, type SevenDayVO } from '../SevenDayVO';

const { SevenDayActivity } = CmdEnumActivityType;
const ABOVE_GROUND = 1;

/** What a player can reach in her first seven days, and the clothes that her points bring. */
export class SevenDayActivityView extends activityPage(
  SevenDayActivityViewUI,
  SevenDayActivity,
  eOpenRefId.sevenDayActivity,
) {
  private record!: SevenDayVO;
  private days!: DayStrip;
  private tabs: readonly GoalTab[] = [];
  private type = 0;

  protected override listens(): Listens {
    const { SevenDayActivityInfo, SevenDayActivityTaskBc, SevenDayActivityTaskReward } = CmdCode;
    const { SevenDayActivityPurchaseGift, SevenDayActivityActiveReward, ItemBc } = CmdCode;
    return {
      ...on([SevenDayActivityInfo, SevenDayActivityTaskBc, SevenDayActivityTaskReward], this.updateUI),
      ...on([SevenDayActivityPurchaseGift], this.updateUI),
      ...on([ItemBc, SevenDayActivityActiveReward], this.showPhase),
    };
  }

  protected override onInitUI(): void {
    const record = SevenDayActivityDyProxy.re.getSevenDayVO();
    if (!activityView(this, SevenDayActivity) || !record) return;
    const { btnAllGift, btnTakeClothes, listDayTab, txtRewardTime, txtTaskTime } = this.ui;
    this.record = record;
    this.days = new DayStrip(listDayTab, {
      count: record.getTotalDay(),
      today: record.getDayNum,
      isReady: record.checkDayTabCanReward,
      isDone: record.checkDayTabFinish,
      show: (day) => this.showDay(day),
      refuse: (day) => gameHooks.showTips(StringUtil.format(Language.p659, numberToChinese(day))),
    });
    countTo(txtTaskTime, record.getActivityTaskEndTime());
    countTo(txtRewardTime, record.getActivityRewardEndTime());
    btnAllGift.on('click', this, () => open(btnAllGift, 'SevenDayActivityAllGiftView'));
    btnTakeClothes.clickHandler = () => this.takePhase();
    void this.dress();
    void SevenDayActivityDyProxy.re.sendCmdSevenDayActivityInfoReqMsg(record.getActivityId());
  }

  protected override updateUI(): void {
    const { record, ui } = this;
    ui.boxAll.visible = !!record?.isKnown;
    if (!record?.isKnown) return;
    this.days.refresh();
    this.showRows();
    this.showPhase();
  }

  /** She wears all that can be won. */
  private async dress(): Promise<void> {
    const clothes = this.record
      .getSevenDayActiveRewardRefs()
      .flatMap(({ reward }) => ItemUtils.design2itemList(reward)[0]?.itemRefId ?? [])
      .sort((a, b) => a - b);
    await this.ui.boxPreview.wear(clothes);
    this.setFemaleBg(clothes, ABOVE_GROUND);
  }

  private showDay(day: number): void {
    this.tabs = this.record.getTaskDayRefs(day);
    bindTabs(this.ui.listTaskTab, this.tabs, {
      label: ({ typeName }) => typeName,
      select: ({ type }) => {
        this.type = type;
        this.showRows();
        for (const list of [this.ui.listPackage, this.ui.listTask]) list.scrollTo(0);
      },
    });
  }

  private showRows(): void {
    const { record, tabs, type, ui } = this;
    const { day } = this.days;
    const tab = tabs.find((one) => one.type === type);
    const sells = !!tab && isPackage(tab);
    ui.listPackage.visible = sells;
    ui.listTask.visible = !sells;
    if (sells) ui.listPackage.array = record.getPackageRefs(day, type);
    else ui.listTask.array = record.getTaskRefs(day, type);
    for (const [index, item] of ui.listTaskTab.items.entries()) {
      const { type: own = 0 } = tabs[index] ?? {};
      RPMgr.setIcon(record.checkTaskTabCanReward(day, own), item);
      markDone(item, record.checkTaskTabFinish(day, own));
    }
  }

  private showPhase(): void {
    const { record, ui } = this;
    const phase = record?.phase;
    if (!phase) return;
    const { btnTakeClothes } = ui;
    const [prize] = ItemUtils.design2itemList(phase.reward);
    const goal = pointsFor(phase);
    const isReady = record.canTakePhaseReward(phase);
    ui.pbGuage.value = record.score / goal;
    ui.txtGuage.text = `${MathUtil.brief(record.score)}/${goal}`;
    ui.txtClothesName.text = prize?.itemName ?? '';
    ui.imgItem.setData(prize);
    btnTakeClothes.label = record.isTakePhaseReward(phase.refId) ? Language.p201 : Language.p200;
    btnTakeClothes.disabled = !isReady;
    RPMgr.setIcon(isReady, btnTakeClothes);
    RPMgr.setIcon(record.checkHasPhaseReward(), ui.btnAllGift);
  }

  private takePhase(): void {
    const { record, ui } = this;
    const { re } = SevenDayActivityDyProxy;
    const refId = record.phase?.refId;
    if (refId)
      void ask(ui.btnTakeClothes, () => re.sendCmdSevenDayActivityActiveRewardReqMsg(record.getActivityId(), refId));
  }
}

function countTo(line: TimeLine, left: number): void {
  const over = (): void => {
    line.lbTime.text = Language.p181;
  };
  if (left > 0) line.until(TimerUtils.serverTime + left, over);
  else over();
}
