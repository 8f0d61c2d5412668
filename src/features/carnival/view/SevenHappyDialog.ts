import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { daysOf } from '#kit/activity/daysOf';
import { markDone } from '#kit/tab/markDone';
import { bindTabs } from '#kit/view/bindTabs';
import { open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { SevenHappyDialogUI } from '#ui/sevenHappy/SevenHappyDialog';
import { activityView } from '../../activity/view/activityView';
import { DayStrip } from '../../activity/view/DayStrip';
import { SevenHappyProxy } from '../SevenHappyProxy';
import { DAYS, SevenHappyEnum } from '../SevenHappyVO';

const { SevenHappy } = CmdEnumActivityType;

/** The carnival: each day has a page of gifts, two of tasks and one of goods. */
export class SevenHappyDialog extends activityPage(SevenHappyDialogUI, SevenHappy, eOpenRefId.sevenHappy) {
  private days: DayStrip | null = null;
  private banners: readonly string[] = [];

  protected override listens(): Listens {
    const { SevenHappyInfo, SevenHappyTaskUpdateBc, SevenHappyChargeUpdateBc, ItemBc } = CmdCode;
    const { SevenHappyTakeChargeReward, SevenHappyTakeTaskReward, SevenHappyBuyShopItem } = CmdCode;
    return {
      ...on([SevenHappyInfo, SevenHappyTaskUpdateBc, SevenHappyChargeUpdateBc, ItemBc], this.updateUI),
      ...on([SevenHappyTakeChargeReward, SevenHappyTakeTaskReward, SevenHappyBuyShopItem], this.updateUI),
    };
  }

  protected override onInitUI(): void {
    const activity = activityView(this, SevenHappy);
    if (!activity) return;
    const { btnChange, lbStartDay, listDay } = this.ui;
    const [gifts = '', tasks = gifts] = activity.icon.split(',');
    this.banners = [gifts, tasks, tasks, gifts];
    this.setTitle(activity.title);
    lbStartDay.text = daysOf(activity.startTime, activity.endTime);
    btnChange.clickHandler = () => open(btnChange, 'SevenHappyChangeDialog');
    this.days = new DayStrip(listDay, {
      count: DAYS.length,
      today: () => SevenHappyProxy.re.sevenHappyVO?.openDay ?? 0,
      isReady: (day) => this.pages(day).some(({ isReady }) => isReady),
      isDone: (day) => this.pages(day).every(({ isDone }) => isDone),
      show: (day) => this.showDay(day),
      refuse: () => gameHooks.showTips(Language.dayToCome),
    });
    void SevenHappyProxy.re.sendCmdSevenHappyInfoReqMsg(activity.activityId);
  }

  private pages = (day: number) => SevenHappyProxy.re.sevenHappyVO?.pageStates(day) ?? [];

  /** After whatever may have changed, and with a new day. */
  protected override updateUI(): void {
    if (!SevenHappyProxy.re.sevenHappyVO?.isKnown) return;
    this.days?.refresh();
    this.showPage();
  }

  private showDay(day: number): void {
    const { listTag, viewStack } = this.ui;
    bindTabs(listTag, SevenHappyProxy.re.sevenHappyVO?.pageNames(day) ?? [], {
      label: (name) => name,
      first: Math.max(0, viewStack.selectedIndex),
      select: (_, index) => {
        viewStack.selectedIndex = index;
        this.showPage();
      },
    });
  }

  private showPage(): void {
    const { days, ui } = this;
    const record = SevenHappyProxy.re.sevenHappyVO;
    const day = days?.day ?? 0;
    if (!record || day === 0) return;
    const { viewShop, viewStack, viewTask1, viewTask2, viewWelfare } = ui;
    const page = Math.max(0, viewStack.selectedIndex);
    const fill = [
      () => viewWelfare.setData(day, record),
      () => viewTask1.setData(day, record, SevenHappyEnum.TASK_TYPE_1),
      () => viewTask2.setData(day, record, SevenHappyEnum.TASK_TYPE_2),
      () => viewShop.setData(day, record),
    ];
    fill[page]?.();
    ui.imgBanner.skin = `ui/sevenHappy/banner${this.banners[page]}.png`;
    for (const [index, { isReady, isDone }] of record.pageStates(day).entries()) {
      const tab = ui.listTag.items[index];
      if (!tab) continue;
      RPMgr.setIcon(isReady, tab);
      markDone(tab, isDone);
    }
  }
}
