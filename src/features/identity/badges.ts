import { GlobalData } from '#data/player/GlobalData';
import { RPBaseCtrl } from '#data/redpoint/RPBaseCtrl';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { PlayerIdentityRefMgr, PlayerIdentityRefTaskMgr } from '#data/ref/tables/PlayerRefs';
import { EFnId } from '#framework/enums/EFnId';
import { RPPath } from '#framework/enums/RPPath';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { TaskProxy } from '../task/TaskProxy';
import { gradeCalls } from './IdentityRules';

/** The player's grade: it belongs to her own card, though it opens as a function of its own. */
class IdentityRPCtrl extends RPBaseCtrl {
  protected override readonly wakers = [
    CmdCode.TaskInfoList,
    CmdCode.TaskInfoVobc,
    CmdCode.TaskReward,
    CmdCode.IdentityUp,
  ];

  readonly identityCtrl = this.checker(EFnId.industryLevel, () => {
    const tasks = TaskProxy.re
      .getTaskInfoList(CmdTaskType.identityTask)
      .filter(({ taskRefId }) => PlayerIdentityRefTaskMgr.it.getPlayerIdentityRefTaskById(taskRefId));
    const next = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId + 1);
    this.toggle(gradeCalls(tasks, next !== null), this.path);
  });

  getChangeIdentityShow(): boolean {
    return RPMgr.isShow(this.path);
  }

  private get path(): string {
    return RPPathMgr.p2(RPPathMgr.prePath(EFnId.player), RPPath.Change_Identity);
  }
}

export const identityCtrlFn = new IdentityRPCtrl();
