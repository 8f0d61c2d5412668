import { GlobalData } from '#data/player/GlobalData';
import { ObservatoryProxy } from '../ObservatoryProxy';

/** The observatory closes with all that is open there, or she leaves the game: nothing follows any more. */
export const isLeaving = (): boolean => GlobalData.isNew || ObservatoryProxy.re.curActivityId === null;
