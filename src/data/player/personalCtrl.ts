import { EFnId } from '#framework/enums/EFnId';
import { RPPath } from '#framework/enums/RPPath';
import { badges } from '../redpoint/badges';
import { PlayerProxy } from './PlayerProxy';

/** Badges for titles, avatars, avatar frames and chat bubbles that the player hasn't looked at yet. */
export const personalCtrl = badges({
  fnId: EFnId.player,
  lights: {
    [RPPath.Change_Title]: () => PlayerProxy.re.isNewTitle(),
    [RPPath.Change_Personality]: () => PlayerProxy.re.isNewPersonality(),
  },
});
