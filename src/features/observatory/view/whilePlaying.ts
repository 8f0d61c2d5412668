import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ObservatoryVO } from '../ObservatoryVO';

/** Does something as long as one can play; after that, rewards are all that is left. */
export const whilePlaying = (record: ObservatoryVO, act: () => unknown) => (): void => {
  if (record.isActivity()) act();
  else gameHooks.showTips(Language.p510);
};
