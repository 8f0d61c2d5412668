import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { FeastProxy } from '../FeastProxy';

/** Calls `act` if the feast can be played now. Otherwise shows a tip that the activity is over. */
export function runDuringFeast(act: () => void): void {
  if (FeastProxy.re.getTime() > 0) act();
  else gameHooks.showTips(Language.p510);
}
