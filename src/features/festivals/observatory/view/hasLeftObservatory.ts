import { GlobalData } from '#data/player/GlobalData';
import { ObservatoryProxy } from '../ObservatoryProxy';

/** Whether the player has closed the observatory or logged out. No further view may open then. */
export const hasLeftObservatory = (): boolean => GlobalData.isNew || ObservatoryProxy.re.curActivityId === null;
