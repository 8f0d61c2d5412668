import { PlayerProxy } from '#data/player/PlayerProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineProxy } from '../../MainlineProxy';

/** Number of price ranges that count as expensive. Each step has five, from most expensive to cheapest. */
const EXPENSIVE_BANDS = 2;

/** Calls `goOn`. If the step is expensive, the player has to confirm first, but at most once per level. */
export function confirmExpensiveStep(band: number, goOn: () => void): void {
  const isAsked =
    band < EXPENSIVE_BANDS &&
    PlayerProxy.re.getTempData(TEMP_DATA_KEY.MAINLINE_COST_TIP) !== 'true' &&
    gameHooks.functionClosed(eOpenRefId.talent) === '' &&
    MainlineProxy.re.isFirstQuestion();
  if (isAsked) ViewMgr.it.push('MainlineForwardCostTipsView', [band, goOn]);
  else goOn();
}
