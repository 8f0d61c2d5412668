import { GlobalData } from '#data/player/GlobalData';
import { ObservatoryProxy } from '../ObservatoryProxy';

/** Whether the observatory was closed or the player has logged out. No further view may open then. */
export const isObservatoryClosing = (): boolean => GlobalData.isNew || ObservatoryProxy.re.curActivityId === null;
