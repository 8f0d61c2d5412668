import { hooks } from '#engine/hooks';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { ViewName } from '#framework/view/Views';
import { whenIdle } from '#framework/view/whenIdle';
import { FightProxy } from './FightProxy';
import { FightType, ResultType } from './FightType';
import { GameLogic } from './GameLogic';

type ResultView = (fight: FightProxy, isVictory: boolean) => ViewName | null;

const common: ResultView = (_, isVictory) => (isVictory ? 'FightWinView' : 'FightLoseView');
/** Won without anything to show. */
const quietWin =
  (isQuiet: (fight: FightProxy) => boolean): ResultView =>
  (fight, isVictory) =>
    isVictory && isQuiet(fight) ? null : common(fight, isVictory);

/**
 * Which screen shows the result, by what was fought for; nothing where the playback simply closes. Features with screens
 * of their own plug them in: `resultViews.set(FightType.land, (_, isWon) => (isWon ? 'ArenaSucDialog' : 'ArenaLoseDialog'))`.
 * Such a screen only has to close: the playback goes with it, and everybody hears how the fight ended.
 */
export const resultViews = new Map<FightType, ResultView>([
  [FightType.mainline, quietWin(({ fightReward }) => !fightReward?.length)],
  [FightType.bargainBoss, quietWin(({ fightReward }) => fightReward === null)],
  [FightType.landBattle, quietWin(() => true)],
]);

export async function showResult(): Promise<void> {
  const fight = FightProxy.re;
  const { fightType: type, fightReport: report } = fight;
  const isVictory = report?.isVictory ?? false;
  const name = (resultViews.get(type) ?? common)(fight, isVictory);
  const end = (): void => {
    // Another fight may have taken the playback over.
    if (fight.fightReport === report) endFight(isVictory, type !== FightType.landBattle || !isVictory);
  };
  if (!name) return end();
  try {
    ViewMgr.it.push<any>(name, type);
  } catch (error) {
    // Without it she would have to stay in the battle.
    hooks.failed(error, `opening ${name}`);
  }
  if (name === 'FightLoseView') GameLogic.ins().postFightOver(ResultType.lose);
  await ViewMgr.it.idle();
  whenIdle(() => !ViewMgr.it.getMediator(name), end, 'fight result');
}

function endFight(isVictory: boolean, isNews: boolean): void {
  ViewMgr.it.popByName('FightView');
  FightProxy.re.fightReward = null;
  if (!isNews) return;
  if (isVictory) GameLogic.ins().postFightOver(ResultType.win);
  else AppFacade.it.eventAll(NotifyName.FIGHT_OVER, ResultType.lose);
}
