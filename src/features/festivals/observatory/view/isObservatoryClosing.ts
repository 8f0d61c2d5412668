import { GlobalData } from '#data/player/GlobalData';
import { ObservatoryProxy } from '../ObservatoryProxy';

/**
 * Whether the observatory was closed or the player has logged out. If so, a view that closes must not open the next
 * view.
 */
export const isObservatoryClosing = (): boolean => GlobalData.isNew || ObservatoryProxy.re.curActivityId === null;
