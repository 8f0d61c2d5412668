import { ViewMgr } from '#framework/view/ViewMgr';

/** Opens the main view of the theatre, unless it is already open below other views. */
export function returnToTheatre(): void {
  if (!ViewMgr.it.getMediator('BuildingStarMainView')) ViewMgr.it.push('BuildingStarMainView');
}
