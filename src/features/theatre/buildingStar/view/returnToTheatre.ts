import { ViewMgr } from '#framework/view/ViewMgr';

/** Opens the theatre at the end of a play, unless it is already open below. */
export function returnToTheatre(): void {
  if (!ViewMgr.it.getMediator('BuildingStarMainView')) ViewMgr.it.push('BuildingStarMainView');
}
