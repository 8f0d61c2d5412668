import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { FeastProxy } from '../FeastProxy';

/** On its last day only rewards are left: says so in place of acting. */
export function whileRunning(act: () => void): void {
  if (FeastProxy.re.getTime() > 0) act();
  else gameHooks.showTips(Language.p510);
}
