import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import type { EventHandlers } from '#framework/facade/EventMap';
import type { Answer } from '#framework/net/SocketMgr';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';

/** First the argument with whoever is behind the deal, if there was one. Who loses it stays at the table. */
async function finish(answer: Answer<CmdCode.BargainFinish>): Promise<void> {
  const { result: report, bossReward } = answer;
  // Without anything to hand over, the grade is all that is celebrated.
  const reward = bossReward.length > 0 ? bossReward : null;
  const fight = { type: FightType.bargainBoss, report, answer, reward };
  if (report && !(await FightProxy.re.playReport(fight))) return;
  ViewMgr.it.popByName('BargainBattleView');
  ViewMgr.it.push('BargainMainView');
  DialogViewManager.ins().push('BargainFinishDialog', answer);
}

/** Where the answers of negotiation lead. */
export const afterBargain: EventHandlers = {
  [CmdCode.BargainIntoStage]() {
    ViewMgr.it.popByName('BargainMainView');
    ViewMgr.it.push('BargainBattleView');
  },
  [CmdCode.BargainFinish]: (answer) => void finish(answer),
  [CmdCode.BargainOneKeyPass]: (answer) => ViewMgr.it.push('BargainFinishDialog', answer),
  [CmdCode.BargainFastFinish]: (answer) => ViewMgr.it.push('BargainFastRewardView', [answer]),
};
