import { NotifyName } from '#framework/facade/NotifyName';
import type { Feature } from '#platform/Feature';
import { GameLogicCmd } from './GameLogicCmd';

/** Badges (red dots on icons). Starts updating them at login, and stops at logout. */
export const redpointFeature: Feature = {
  commands: [[GameLogicCmd, NotifyName.GameRedPointInit, NotifyName.GameRedPointClear]],
};
