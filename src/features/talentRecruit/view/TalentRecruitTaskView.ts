import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { Label } from '#engine/ui/Label';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { type Listens, on } from '#framework/facade/Bodies';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { kitHooks } from '#kit/hooks';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { DyTalentRecruitTaskViewUI } from '#ui/dynamicActivity/dyTalentRecruitTask/DyTalentRecruitTaskView';
import { DressProxy } from '../../dress/DressProxy';
import { FuncOpenProxy } from '../../funcOpen/FuncOpenProxy';
import { TaskProxy } from '../../task/TaskProxy';
import { goalBoxes } from '../../task/view/goalBoxes';
import { taskGoal } from '../../task/view/taskGoal';
import { TalentTaskRefMgr } from '../RecruitRefs';
import { TalentRecruitProxy } from '../TalentRecruitProxy';
import type { TalentRecruitTaskItem } from './item/TalentRecruitTaskItem';

const { talentType } = CmdTaskType;
const POINTS_MS = 800;

/** Tasks around partners, for some days, and the boxes that their points open. */
export class TalentRecruitTaskView extends view(DyTalentRecruitTaskViewUI, eOpenRefId.talentRecruitTask) {
  static override readonly NAME: string = 'TalentRecruitTaskView';
  private group = 0;

  protected override listens(): Listens {
    const { ItemBc, TaskInfoList, TaskInfoVobc, TaskActiveReward } = CmdCode;
    return {
      ...on([TaskInfoList, TaskInfoVobc], this.refresh),
      ...on([ItemBc, TaskActiveReward], this.showPoints),
      [NotifyName.TALENT_RECRUIT_TASK_REWARD]: this.goOn,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const groups = TalentTaskRefMgr.it.getTalentTaskAllGroup();
    bindTabs(ui.listType, groups, {
      label: (group) => TalentTaskRefMgr.it.getTalentTaskGroupName(group),
      select: (group) => {
        this.group = group;
        ui.listItem.array = tasksOf(group);
        ui.listItem.scrollTo(0);
      },
    });
    const left = FuncOpenProxy.re.getFuncLackTime(eOpenRefId.talentRecruitTask);
    ui.imgTime.until(TimerUtils.serverTime + left, () => {
      this.destroy();
      gameHooks.showTips(Language.p510);
    });
    this.dress();
    void TaskProxy.re.requestTalentTaskInfo();
  }

  /** She wears what the boxes bring; until they bring clothes, her own. */
  private dress(): void {
    const { boxModel } = this.ui;
    const rewards = TaskProxy.re.getPhaseRewardRefs(talentType).flatMap((row) => ItemUtils.design2itemList(row.reward));
    const suit = rewards.findLast(({ type }) => type === eITEM_TYPE.suit);
    const clothes = rewards.filter(({ type }) => type === eITEM_TYPE.clothes).map(({ itemRefId }) => itemRefId);
    if (suit) {
      void boxModel.wear(kitHooks.suitClothes(Number(suit.useEffect)));
      boxModel.mouseEnabled = true;
      boxModel.on('click', this, () => ItemUtils.showCustomItemDetail(suit));
    } else void boxModel.wear(clothes.length > 0 ? clothes : DressProxy.re.getDressClothes());
  }

  protected override updateUI(): void {
    this.refresh();
  }

  /** A claimed step of a chain stays in the list until the player has seen her reward. */
  private refresh(): void {
    const { ui } = this;
    for (const [index, group] of TalentTaskRefMgr.it.getTalentTaskAllGroup().entries()) {
      const tab = ui.listType.items[index];
      if (tab) RPMgr.setIcon(TalentRecruitProxy.re.getTalentRecruitTaskGroupHasReward(group), tab);
    }
    const tasks = tasksOf(this.group);
    if (this.changedPlace(tasks) < 0) ui.listItem.array = tasks;
    this.showPoints();
  }

  private showPoints(): void {
    const { ui } = this;
    const points = ItemUtils.getResItemNum(TalentRecruitProxy.taskPointId);
    ui.txtValue.text = MathUtil.brief(points);
    goalBoxes(
      ui.pbGuage,
      points,
      TaskProxy.re.getPhaseRewardRefs(talentType).map((row) => taskGoal(talentType, row)),
    );
  }

  /** Where the next step of a chain takes the place of the one that is shown. */
  private changedPlace(tasks: readonly CmdTaskInfoVO[]): number {
    const shown = this.ui.listItem.array as readonly CmdTaskInfoVO[];
    if (shown.length !== tasks.length) return -1;
    return tasks.findIndex(({ taskRefId: id }, place) => {
      const before = shown[place]!.taskRefId;
      return before !== id && chainOf(before) === chainOf(id);
    });
  }

  private goOn(points: ItemVO | undefined): void {
    const { listItem } = this.ui;
    const tasks = tasksOf(this.group);
    const place = this.changedPlace(tasks);
    const cell = listItem.getCell(place) as TalentRecruitTaskItem | null;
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
    const middle = (node: { width: number; height: number; localToGlobal: typeof cell.localToGlobal }) =>
      ui.globalToLocal(node.localToGlobal({ x: node.width / 2, y: node.height / 2 }));
    const from = middle(cell.imgAdd);
    const { x, y } = middle(ui.txtValue);
    label.pos(from.x, from.y);
    tween(label, { x, y }, POINTS_MS, { ease: ease.quadOut, done: () => label.destroy() });
  }
}

const chainOf = (id: number): number | undefined => TalentTaskRefMgr.it.getTalentTaskRefById(id)?.group2;

/** In their order; a step that is claimed leaves once the next one is there. */
function tasksOf(group: number): CmdTaskInfoVO[] {
  const all = TaskProxy.re.getTaskInfoList(talentType);
  const isThere = (id: number): boolean => all.some(({ taskRefId }) => taskRefId === id);
  return all
    .flatMap((task) => {
      const row = TalentTaskRefMgr.it.getTalentTaskRefById(task.taskRefId);
      const isOver = task.state === TaskState.Finished && !!row?.nextTask && isThere(row.nextTask);
      return row?.group === group && !isOver ? { task, sort: row.sort } : [];
    })
    .sort((a, b) => a.sort - b.sort)
    .map(({ task }) => task);
}
