import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { BlessLotteryProxy } from './BlessLotteryProxy';

/** Badge of the daily fortune. Lit until the player has drawn today's fortune. */
export const blessLotteryCtrlFn = badges({
  fnId: eOpenRefId.blessLottery,
  on: [CmdCode.BlessLotteryInfo, CmdCode.BlessLottery],
  lights: { '': () => BlessLotteryProxy.re.isDue },
});
