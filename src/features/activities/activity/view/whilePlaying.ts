import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { DynamicActivityVO } from '../DynamicActivityVO';

/** For a tap on a record's page: acts as long as one can play; after that, rewards are all that is left. */
export const whilePlaying = (record: { readonly activity: DynamicActivityVO }, act: () => unknown) => (): void => {
  if (record.activity.isOver) gameHooks.showTips(Language.p510);
  else act();
};
