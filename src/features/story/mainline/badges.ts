import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { MainlineProxy } from './MainlineProxy';

/** Controls the story's badge (red dot): visible while the reward box of a passed level is unopened. */
export const mainlineCtrl = badges({
  fnId: eOpenRefId.main,
  on: [
    CmdCode.MainGetCurrentStage,
    CmdCode.MainTakePassReward,
    CmdCode.MainTakePassRewardOneKey,
    NotifyName.MAINLINE_ON_PASS_LEVEL,
  ],
  lights: { '': () => MainlineProxy.re.hasReward() },
});
