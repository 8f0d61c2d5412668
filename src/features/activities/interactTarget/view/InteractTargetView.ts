import { ItemUtils } from '#data/item/ItemUtils';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { BeVoF4Type } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ClaimRow, NamedClaim } from '#kit/cell/ClaimRow';
import { CLAIM_STATES } from '#kit/view/claim';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import { InteractTargetViewUI } from '#ui/interactTarget/InteractTargetView';
import { type InteractTarget, InteractTargetMgr } from '../InteractTargetMgr';

const { interactTarget } = CmdTaskType;

/** Goals for players from level 30 on, one stage at a time. Closes when all stages are finished. */
export class InteractTargetView extends view(InteractTargetViewUI, eOpenRefId.interactTarget) {
  /**
   * Index of the first goal with a claimable reward, or else of the first unfinished goal. When this index changes, the
   * list scrolls to the goal.
   */
  private next = -1;

  protected override listens(): EventHandlers {
    const { TaskInfoList, TaskReward, TaskInfoVobc } = CmdCode;
    return onAny([TaskInfoList, TaskReward, TaskInfoVobc], this.updateUI);
  }

  protected override onInitUI(): void {
    this.ui.list.renderHandler = ({ btnTake }: ClaimRow, index: number) => {
      btnTake.$f4 = BeVoF4Type.TASK + (InteractTargetMgr.it.current[index]?.id ?? 0);
    };
    void TaskProxy.re.requestTaskInfoByType([interactTarget]);
  }

  protected override updateUI(): void {
    const { it } = InteractTargetMgr;
    const { current } = it;
    const [first] = current;
    if (!first) {
      this.destroy();
      return;
    }
    const done = current.filter((row) => it.infoOf(row)?.state === TaskState.Finished).length;
    this.ui.lbStage.text = StringUtil.format(Language.targetStage, first.group, done, current.length);
    this.ui.bar.value = done / current.length;
    const claims = current.map(claimOf);
    this.ui.list.array = claims;
    const placeOf = (wanted: NamedClaim['state']): number => claims.findIndex(({ state }) => state === wanted);
    const next = placeOf('ready') < 0 ? placeOf('open') : placeOf('ready');
    if (next !== this.next) this.ui.list.scrollTo(next - 1);
    this.next = next;
  }
}

function claimOf(row: InteractTarget): NamedClaim {
  const info = InteractTargetMgr.it.infoOf(row);
  return {
    label: row.desc,
    state: CLAIM_STATES[info?.state ?? TaskState.Accepted],
    now: longToNumber(info?.progress),
    goal: row.count,
    rewards: ItemUtils.design2itemList(row.reward),
    way: row.targetLocation,
    take: () => TaskProxy.re.requestTaskReward(interactTarget, row.id),
  };
}
