import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { MathUtil } from '#framework/util/MathUtil';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import { IdentityTaskItemUI } from '#ui/identity/item/IdentityTaskItem';
import { TaskProxy } from '../../../task/TaskProxy';
import type { IdentityTaskVO } from '../../IdentityRules';

/** A task of a grade. */
export class IdentityTaskItem extends IdentityTaskItemUI {
  override $varName = 'IdentityTaskItem';
  private task: IdentityTaskVO | null = null;

  constructor() {
    super();
    this.btnAct.clickHandler = (tap: PointerEvent) => this.act(tap);
  }

  set dataSource(task: IdentityTaskVO | undefined) {
    if (!task) return;
    this.task = task;
    const { ref, state } = task;
    const progress = Math.min(task.progress, ref.count);
    const isClaim = state === TaskState.Achieved;
    this.lb1.text = ref.desc;
    this.bar.value = progress / ref.count;
    this.lbProgress.text = `${MathUtil.brief(progress)}/${MathUtil.brief(ref.count)}`;
    this.item.setData(ItemUtils.design2itemList(ref.reward)[0]);
    this.imgDone.visible = state === TaskState.Finished;
    this.btnAct.visible = isClaim || (state === TaskState.Accepted && ref.targetLocation !== '');
    this.btnAct.label = isClaim ? Language.BtnText.Receive : Language.BtnText.Goto;
    this.btnAct.skin = `ui/kit/${isClaim ? 'smallGold' : 'smallGreen'}.png`;
  }

  private act(tap: PointerEvent): void {
    if (!this.task) return;
    const { ref, state } = this.task;
    if (state === TaskState.Achieved) {
      BeMgr.it.bindCode(this.btnAct, CmdCode.TaskReward);
      void sendOnce(this.btnAct, () => TaskProxy.re.requestTaskReward(CmdTaskType.identityTask, ref.id));
    } else GetWayMgr.it.pushMediatorOfIdWithoutArgs(ref.targetLocation, tap);
  }
}
