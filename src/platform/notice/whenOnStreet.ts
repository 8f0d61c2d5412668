import { ViewMgr } from '#framework/view/ViewMgr';
import { whenCalm } from '#framework/view/whenCalm';
import { platformHooks } from '../hooks';

/** For what nobody tapped for: it is shown once she stands on the street, and nobody shows her around. */
export const whenOnStreet = (show: () => void, name?: string): void =>
  whenCalm(() => ViewMgr.it.getNameList() === 'MainCityView' && !platformHooks.isShownAround(), show, name);
