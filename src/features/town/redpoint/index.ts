import { NotifyName } from '#framework/facade/NotifyName';
import type { Feature } from '#platform/Feature';
import { GameLogicCmd } from './GameLogicCmd';

export const redpointFeature: Feature = {
  commands: [[GameLogicCmd, NotifyName.GameRedPointInit, NotifyName.GameRedPointClear]],
};
