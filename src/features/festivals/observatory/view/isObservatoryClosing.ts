import { GlobalData } from '#data/player/GlobalData';
import { ObservatoryProxy } from '../ObservatoryProxy';

/** Whether the observatory was closed or the player has logged out. A closing view then must not open the next one. */
export const isObservatoryClosing = (): boolean => GlobalData.isNew || ObservatoryProxy.re.curActivityId === null;
