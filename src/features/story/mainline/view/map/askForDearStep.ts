import { PlayerProxy } from '#data/player/PlayerProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineProxy } from '../../MainlineProxy';

/** Of the five price bands the first ones are dear. */
const DEAR_BANDS = 2;

/** Asks once a level whether a dear step isn't too dear; whoever walks by herself isn't asked. */
export function askForDearStep(band: number, goOn: () => void): void {
  const isAsked =
    band < DEAR_BANDS &&
    PlayerProxy.re.getTempData(TEMP_DATA_KEY.MAINLINE_COST_TIP) !== 'true' &&
    gameHooks.functionClosed(eOpenRefId.talent) === '' &&
    MainlineProxy.re.isFirstQuestion();
  if (isAsked) ViewMgr.it.push('MainlineForwardCostTipsView', [band, goOn]);
  else goOn();
}
