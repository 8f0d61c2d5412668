import { CommonProxy } from '#data/player/CommonProxy';
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { WeeklyCardProxy } from './WeeklyCardProxy';

/** Key of the saved time at which the player last opened the view of the weekly card. */
export const SUPER_CARD_SEEN = 'SuperCard';

/** Badge of the weekly card. Lit if a gift can be claimed, or if the player hasn't opened the card's view today. */
export const SuperCardCtrl = badges({
  fnId: eOpenRefId.WeeklyCard,
  on: [
    CmdCode.WeeklyCardInfo,
    CmdCode.WeeklyCardBc,
    CmdCode.WeeklyCardDailyReward,
    CmdCode.PlayerAppendInfoSave,
    CmdCode.HourRefreshBc,
  ],
  lights: { '': () => CommonProxy.re.getIsDayFirst(SUPER_CARD_SEEN) || WeeklyCardProxy.re.canReceive },
});
