import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { PlayerIdentityRefMgr, PlayerIdentityRefTaskMgr } from '#data/ref/tables/PlayerRefs';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { EFnId } from '#framework/enums/EFnId';
import { RPPath } from '#framework/enums/RPPath';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { hasGradeBadge } from './IdentityRules';

/** Badge for the next grade (social rank): a task reward or the promotion is ready. Also lights the profile card. */
export const identityCtrlFn = badges({
  fnId: EFnId.industryLevel,
  below: () => RPPathMgr.prePath(EFnId.player),
  on: [CmdCode.TaskInfoList, CmdCode.TaskInfoVobc, CmdCode.TaskReward, CmdCode.IdentityUp],
  lights: {
    [RPPath.Change_Identity]: () => {
      const tasks = TaskProxy.re
        .getTaskInfoList(CmdTaskType.identityTask)
        .filter(({ taskRefId }) => PlayerIdentityRefTaskMgr.it.getPlayerIdentityRefTaskById(taskRefId));
      return hasGradeBadge(
        tasks,
        PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId + 1) !== null,
      );
    },
  },
});

export const getChangeIdentityShow = (): boolean => RPMgr.isShow(identityCtrlFn.path(RPPath.Change_Identity));
