import { dataHooks } from '#data/hooks';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import {
  type PlayerIdentityRef,
  PlayerIdentityRefMgr,
  type PlayerIdentityRefTask,
  PlayerIdentityRefTaskMgr,
} from '#data/ref/tables/PlayerRefs';
import type { Node } from '#engine/Node';
import { Markup } from '#engine/text/markup';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { CGuideUid } from '#framework/enums/guide';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { enoughColour } from '#kit/look';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import { IdentityPreViewUI } from '#ui/identity/IdentityPreView';
import { IdentityProxy } from '../IdentityProxy';
import { IdentityTaskVO } from '../IdentityRules';

/** Shows the grades (social ranks) page by page, with their benefits and the tasks for the next promotion. */
export class IdentityPreView extends view(IdentityPreViewUI, EFnId.industryLevel) {
  private readonly grades = PlayerIdentityRefMgr.it.getPlayerIdentityRefList();
  private shownIndex = 0;
  private canPromote = false;
  private profit = dataHooks.totalProfit();

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.TaskInfoList, CmdCode.TaskReward], this.updateUI),
      ...onAny([CmdCode.PlayerBc, CmdCode.IdentityDailyReward], this.showDaily),
      [CmdCode.TaskInfoVobc]: () => this.canPromote || this.updateUI(),
      [CmdCode.IdentityUp]: this.onPromoted,
    };
  }

  protected override onInitUI(): void {
    const { viewRes, imgLeft, imgRight, boxDailyReward, btnUp } = this.ui;
    viewRes.dataSource = eCURRENCY_INITIAL_TYPE.DIAMONDS;
    imgLeft.clickHandler = () => this.turnPage(-1);
    imgRight.clickHandler = () => this.turnPage(1);
    boxDailyReward.on('click', this, this.takeDailyReward);
    btnUp.clickHandler = () => this.promote();
    void TaskProxy.re.requestIdentityTaskInfo();
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    const { uid87, uid88, uid89, uid90, uid91 } = CGuideUid;
    for (const [index, id] of [uid87, uid88, uid89, uid90].entries()) this.setGuideUI(id, () => this.rewardAt(index));
    this.setGuideUI(uid91, this.ui.btnUp);
  }

  /**
   * Returns the claim button of a task, so that the beginners' guide can point at the button. Null if the reward can't
   * be claimed.
   */
  private rewardAt(index: number): Node | null {
    const { listTask } = this.ui;
    const task: IdentityTaskVO | undefined = listTask.array[index];
    return task?.state === TaskState.Achieved ? (listTask.getCell(index)?.btnTake ?? null) : null;
  }

  /** Shows the page of the player's current grade. */
  protected override updateUI(): void {
    this.shownIndex = this.grades.findIndex(({ identityRefId }) => identityRefId === GlobalData.player.identityRefId);
    this.turnPage(0);
  }

  private turnPage(by: number): void {
    this.shownIndex = Math.min(Math.max(this.shownIndex + by, 0), this.grades.length - 1);
    const grade = this.grades[this.shownIndex];
    if (grade) this.show(grade);
  }

  private show(grade: PlayerIdentityRef): void {
    const { ui } = this;
    const own = GlobalData.player.identityRefId;
    const next = this.grades[this.shownIndex + 1];
    const rewards = ItemUtils.design2itemList(grade.reward);
    const tasks = tasksOf(grade.identityRefId, own);
    const done = tasks.filter(({ state }) => state === TaskState.Finished).length;
    this.canPromote = !!next && grade.identityRefId === own && done === tasks.length;
    ui.imgLeft.visible = this.shownIndex > 0;
    ui.imgRight.visible = !!next;
    ui.lbName.text = grade.name;
    ui.lbState.text =
      grade.identityRefId === own ? Language.ownGrade : grade.identityRefId < own ? Language.p478 : Language.a33;
    ui.htmDesc.html = Markup.ours(grade.dec);
    ui.listItem.renderHandler = (cell: ItemBox) => cell.showGive(grade.identityRefId < own);
    ui.listItem.array = rewards;
    // The highest grade has no promotion reward.
    ui.listItem.visible = rewards.length > 0;
    ui.lbTitle1.text = next ? Language.p483 + next.name : Language.topGrade;
    ui.lbTitle2.text = next ? `(${done}/${tasks.length})` : '';
    ui.lbTitle2.color = enoughColour(done, tasks.length);
    ui.listTask.array = next ? tasks : [];
    ui.btnUp.visible = !!next;
    ui.btnUp.disabled = !this.canPromote;
    this.showDaily();
  }

  private showDaily(): void {
    const { lbDaily, btnDaily } = this.ui;
    const grade = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId);
    const pay = ItemUtils.design2itemList(grade?.dailyReward);
    lbDaily.text = pay.map((item) => `${item.itemName} ${item.getBriefCount()}`).join('  ');
    const isWaiting = GlobalData.player.dailyReward;
    btnDaily.skin = `ui/kit/${isWaiting ? 'smallGold' : 'smallPlain'}.png`;
    btnDaily.label = isWaiting ? Language.BtnText.Receive : Language.viewPay;
    RPMgr.setIcon(isWaiting, btnDaily);
  }

  private takeDailyReward(): void {
    const { boxDailyReward } = this.ui;
    if (!OpenMgr.checkTipsOpen(EFnId.industryDayReward)) return;
    if (GlobalData.player.dailyReward) void submit(boxDailyReward, () => IdentityProxy.re.sendIdentityDailyReward());
    else pushView(boxDailyReward, 'IdentityRewardPreviewDialog');
  }

  private promote(): void {
    if (this.canPromote) void submit(this.ui.btnUp, () => IdentityProxy.re.sendIdentityUp());
  }

  private onPromoted(): void {
    const before = this.profit;
    this.profit = dataHooks.totalProfit();
    EventCenter.eventAll(NotifyName.FIGHT_ATTR_CHANGE_TIP, [before, this.profit]);
    void TaskProxy.re.requestIdentityTaskInfo();
  }
}

function tasksOf(grade: number, own: number): IdentityTaskVO[] {
  const records = TaskProxy.re.getTaskInfoList(CmdTaskType.identityTask);
  const recordOf = ({ id }: PlayerIdentityRefTask) => records.find(({ taskRefId }) => taskRefId === id);
  return PlayerIdentityRefTaskMgr.it
    .getPlayerIdentityRefTaskList()
    .filter((row) => row.identityRefId === grade)
    .sort((a, b) => a.sort - b.sort)
    .map((row) => new IdentityTaskVO(row, own, recordOf(row)));
}
