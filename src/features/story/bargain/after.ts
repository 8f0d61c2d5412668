import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import type { EventHandlers } from '#framework/facade/EventMap';
import type { Answer } from '#framework/net/SocketMgr';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';

/**
 * Plays the battle against the boss, if there was one, then shows the grade. After a defeat, the negotiation stays
 * open.
 */
async function finish(answer: Answer<CmdCode.BargainFinish>): Promise<void> {
  const { result: report, bossReward } = answer;
  // If there are no boss rewards, pass null instead of an empty list: then no victory view opens, see `resultViews`.
  const reward = bossReward.length > 0 ? bossReward : null;
  const fight = { type: FightType.bargainBoss, report, answer, reward };
  if (report && !(await FightProxy.re.playReport(fight))) return;
  ViewMgr.it.popByName('BargainBattleView');
  ViewMgr.it.push('BargainMainView');
  DialogViewManager.ins().push('BargainFinishDialog', answer);
}

/** Opens the next view after each server response in a negotiation. */
export const bargainHandlers: EventHandlers = {
  [CmdCode.BargainIntoStage]() {
    ViewMgr.it.popByName('BargainMainView');
    ViewMgr.it.push('BargainBattleView');
  },
  [CmdCode.BargainFinish]: (answer) => void finish(answer),
  [CmdCode.BargainOneKeyPass]: (answer) => ViewMgr.it.push('BargainFinishDialog', answer),
  [CmdCode.BargainFastFinish]: (answer) => ViewMgr.it.push('BargainFastRewardView', [answer]),
};
