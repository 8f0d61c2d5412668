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
/** Creates a `ResultView` function that skips the result view after a victory if `isQuiet` returns true. */
const noWinViewIf =
  (isQuiet: (fight: FightProxy) => boolean): ResultView =>
  (fight, isVictory) =>
    isVictory && isQuiet(fight) ? null : common(fight, isVictory);

/** Functions that select a battle's result view (null for none), by kind of battle. Features add their own. */
export const resultViews = new Map<FightType, ResultView>([
  [FightType.mainline, noWinViewIf(({ fightReward }) => !fightReward?.length)],
  [FightType.bargainBoss, noWinViewIf(({ fightReward }) => fightReward === null)],
  [FightType.landBattle, noWinViewIf(() => true)],
]);

/** Shows the result of the last battle. If this kind of battle has no result view, only ends the battle. */
export async function showFightResult(): Promise<void> {
  const fight = FightProxy.re;
  const { fightType: type, fightReport: report } = fight;
  const isVictory = report?.isVictory ?? false;
  const name = (resultViews.get(type) ?? common)(fight, isVictory);
  const end = (): void => {
    // Do nothing if the next battle has already started: `endFight` would close its view.
    if (fight.fightReport === report) endFight(isVictory, type !== FightType.landBattle || !isVictory);
  };
  if (!name) return end();
  try {
    ViewMgr.it.push<any>(name, type);
  } catch (error) {
    // If the result view can't be opened, go on without it. Otherwise the player would be stuck in the battle.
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
