import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { DynamicActivityVO } from '../DynamicActivityVO';

/** Creates a click handler that only works during the play phase of an activity. Afterwards, it shows a tip. */
export const whilePlaying = (record: { readonly activity: DynamicActivityVO }, act: () => unknown) => (): void => {
  if (record.activity.isOver) gameHooks.showTips(Language.p510);
  else act();
};
