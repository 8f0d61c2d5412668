import { CommonProxy } from '#data/player/CommonProxy';
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { WeeklyCardProxy } from './WeeklyCardProxy';

/** When she last looked at it. */
export const SUPER_CARD = 'SuperCard';

/** Once a day until she has looked at the card, and while its gift waits. */
export const SuperCardCtrl = badges({
  fnId: eOpenRefId.WeeklyCard,
  on: [
    CmdCode.WeeklyCardInfo,
    CmdCode.WeeklyCardBc,
    CmdCode.WeeklyCardDailyReward,
    CmdCode.PlayerAppendInfoSave,
    CmdCode.HourRefreshBc,
  ],
  lights: { '': () => CommonProxy.re.getIsDayFirst(SUPER_CARD) || WeeklyCardProxy.re.canReceive },
});
