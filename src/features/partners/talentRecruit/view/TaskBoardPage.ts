import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { Label } from '#engine/ui/Label';
import { type PointGoal, showGoalBoxes } from '#features/town/task/view/showGoalBoxes';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { eITEM_TYPE } from '#framework/enums/items';
import { MathUtil } from '#framework/util/MathUtil';
import { kitHooks } from '#kit/hooks';
import { bindTabs } from '#kit/view/bindTabs';
import { type CmdTaskInfoVO, TaskState } from '#protocol/net';
import type { DyTalentRecruitTaskViewUI } from '#ui/talentTask/DyTalentRecruitTaskView';
import type { TalentTaskRef } from '../RecruitRefs';
import { TalentRecruitProxy } from '../TalentRecruitProxy';
import type { TalentRecruitTaskItem } from './item/TalentRecruitTaskItem';

/** Recruiting task: the player's progress (`info`), and the task's goal and reward (`row`). */
export interface RecruitTask {
  readonly info: CmdTaskInfoVO;
  readonly row: TalentTaskRef;
  claim(): Promise<unknown>;
}

/** Data of a `TaskBoardPage`: the tabs, their tasks, and the reward boxes for collecting task points. */
export interface TaskBoardSource {
  readonly groups: readonly { readonly group: number; readonly groupName: string }[];
  /** Tasks of all tabs, in the order in which the list shows them. */
  tasks(): readonly RecruitTask[];
  boxes(): readonly PointGoal[];
}

const POINTS_MS = 800;

/** Content that two views share: the recruiting tasks of a new player's first week, and those of a later activity. */
export class TaskBoardPage {
  private group = 0;

  constructor(
    private readonly ui: DyTalentRecruitTaskViewUI,
    private readonly source: TaskBoardSource,
  ) {
    bindTabs(ui.listType, source.groups, {
      label: ({ groupName }) => groupName,
      select: ({ group }) => {
        this.group = group;
        ui.listItem.array = this.tasks;
        ui.listItem.scrollTo(0);
      },
    });
    this.showOutfit();
  }

  /**
   * Dresses a figure in the clothes from the reward boxes. If the boxes contain no clothes, the figure wears the
   * player's current outfit.
   */
  private showOutfit(): void {
    const { boxModel } = this.ui;
    const rewards = this.source.boxes().flatMap((box) => box.rewards);
    const suit = rewards.findLast(({ type }) => type === eITEM_TYPE.suit);
    const clothes = rewards.filter(({ type }) => type === eITEM_TYPE.clothes).map(({ itemRefId }) => itemRefId);
    if (suit) {
      void boxModel.wear(kitHooks.suitClothes(Number(suit.useEffect)));
      boxModel.mouseEnabled = true;
      boxModel.on('click', this.ui, () => ItemUtils.showCustomItemDetail(suit));
    } else void boxModel.wear(clothes.length > 0 ? clothes : DressProxy.re.getDressClothes());
  }

  /** Tasks of the selected tab. A claimed task is left out as soon as the next task of its chain is available. */
  private get tasks(): RecruitTask[] {
    const all = this.source.tasks();
    const isThere = (id: number): boolean => all.some(({ row }) => row.id === id);
    return all.filter(
      ({ row, info }) =>
        row.group === this.group && !(info.state === TaskState.Finished && row.nextTask && isThere(row.nextTask)),
    );
  }

  /**
   * Updates the badges of the tabs, the task list and the points. Doesn't replace a claimed task with the next one of
   * its chain: `goOn` does that when the player closes the reward dialog.
   */
  refresh(): void {
    const { ui, source } = this;
    const all = source.tasks();
    for (const [index, { group }] of source.groups.entries()) {
      const tab = ui.listType.items[index];
      const isReady = all.some(({ row, info }) => row.group === group && info.state === TaskState.Achieved);
      if (tab) RPMgr.setIcon(isReady, tab);
    }
    const { tasks } = this;
    if (this.replacedIndex(tasks) < 0) ui.listItem.array = tasks;
    this.showPoints();
  }

  showPoints(): void {
    const { ui } = this;
    const points = ItemUtils.getResItemNum(TalentRecruitProxy.taskPointId);
    ui.txtValue.text = MathUtil.brief(points);
    showGoalBoxes(ui.pbGuage, points, this.source.boxes());
  }

  /**
   * Position in the list at which a claimed task is about to be replaced by the next task of its chain; -1 if there is
   * none.
   */
  private replacedIndex(tasks: readonly RecruitTask[]): number {
    const shown = this.ui.listItem.array as readonly RecruitTask[];
    if (shown.length !== tasks.length) return -1;
    return tasks.findIndex(({ row }, place) => {
      const before = shown[place]!.row;
      return before.id !== row.id && before.group2 === row.group2;
    });
  }

  /** Goes on after the reward dialog: replaces the claimed task with the next one, and animates the gained points. */
  goOn(points: ItemVO | undefined): void {
    const { listItem } = this.ui;
    const { tasks } = this;
    const cell = listItem.getCell(this.replacedIndex(tasks));
    if (!cell) {
      listItem.array = tasks;
      return;
    }
    if (points) this.flyPoints(cell, points.count);
    cell.flyOut(() => {
      listItem.array = tasks;
      cell.flyIn();
    });
  }

  private flyPoints(cell: TalentRecruitTaskItem, count: number): void {
    const { ui } = this;
    const label = ui.addChild(new Label());
    Object.assign(label, { text: `+${count}`, fontSize: 30, color: '#ffffff', mouseEnabled: false });
    const from = ui.globalToLocal(cell.imgAdd.centre());
    const { x, y } = ui.globalToLocal(ui.txtValue.centre());
    label.pos(from.x, from.y);
    tween(label, { x, y }, POINTS_MS, { ease: ease.quadOut, done: () => label.destroy() });
  }
}
