import { RPMgr } from '#data/redpoint/RPMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { TaskTabType } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { HelpBtnScript } from '#kit/script/HelpBtnScript';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { TaskViewUI } from '#ui/task/TaskView';
import { taskCtrlFn } from '../badges';
import { TaskProxy } from '../TaskProxy';
import { AchievementTaskView } from './AchievementTaskView';
import { DailyTaskView } from './DailyTaskView';

interface TaskTab {
  readonly id: TaskTabType;
  readonly name: string;
  readonly type: CmdTaskType;
  readonly title: 'p795' | 'p794';
  readonly help: number;
  readonly Panel: new () => DailyTaskView | AchievementTaskView;
}

const TABS: readonly [TaskTab, TaskTab] = [
  {
    id: TaskTabType.DAILY,
    name: 'btnDaily',
    type: CmdTaskType.dailyType,
    title: 'p795',
    help: 74,
    Panel: DailyTaskView,
  },
  {
    id: TaskTabType.ACHIEVEMENT,
    name: 'btnAchievement',
    type: CmdTaskType.achievementType,
    title: 'p794',
    help: 75,
    Panel: AchievementTaskView,
  },
];

/** View with a tab for daily tasks and one for achievements. */
export class TaskView extends view(TaskViewUI, eOpenRefId.achieve)<readonly [tab?: TaskTabType] | undefined> {
  private readonly panels = new Map<TaskTab, DailyTaskView | AchievementTaskView>();

  protected override listens(): EventHandlers {
    const { TaskInfoList, TaskReward, TaskActiveReward, TaskInfoVobc, ItemBc, TaskOnceReward } = CmdCode;
    return onAny([TaskInfoList, TaskReward, TaskActiveReward, TaskInfoVobc, ItemBc, TaskOnceReward], this.showTab);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.viewDiamond.dataSource = eCURRENCY_INITIAL_TYPE.DIAMONDS;
    ui.viewRes1.dataSource = eCURRENCY_INITIAL_TYPE.DOLLAR;
    ui.btnOnceReward.clickHandler = () => this.claimAll();
    const paths = [taskCtrlFn.path(RPPath.TASK_TAB_DAILY), taskCtrlFn.path(RPPath.TASK_TAB_ACHIEVEMENT)];
    for (const [index, button] of ui.tab.items.entries()) {
      button.$varName = TABS[index]!.name;
      RPMgr.setNode(button, paths[index]!);
    }
    ui.tab.selectHandler = () => this.showTab();
    void TaskProxy.re.requestTaskInfo();
  }

  protected override updateUI(): void {
    this.ui.tab.selectedIndex = this.firstTab();
  }

  /** Index of the tab to open: the first one with a reward to claim, otherwise the requested one. */
  private firstTab(): number {
    const ready = TABS.findIndex(({ type }) => TaskProxy.re.hasReward(type));
    if (ready >= 0) return ready;
    return Math.max(
      0,
      TABS.findIndex(({ id }) => id === this.args?.[0]),
    );
  }

  private get tab(): TaskTab {
    return TABS[this.ui.tab.selectedIndex] ?? TABS[0];
  }

  private showTab(): void {
    const { ui, tab } = this;
    ui.titleName.text = Language[tab.title];
    ui.btnTips.getScript(HelpBtnScript).sysId = tab.help;
    ui.btnOnceReward.disabled = !TaskProxy.re.hasTaskReward(tab.type);
    if (!this.panels.has(tab)) this.panels.set(tab, ui.viewContainer.addChild(new tab.Panel()));
    for (const [owner, panel] of this.panels) panel.visible = owner === tab;
    this.panels.get(tab)!.update();
  }

  private claimAll(): void {
    void submit(this.ui.btnOnceReward, () => TaskProxy.re.requestTaskOnceReward(this.tab.type));
  }
}
