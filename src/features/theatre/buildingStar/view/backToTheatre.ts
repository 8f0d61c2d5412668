import { ViewMgr } from '#framework/view/ViewMgr';

/** Wherever she came from, a play ends in the theatre. */
export function backToTheatre(): void {
  if (!ViewMgr.it.getMediator('BuildingStarMainView')) ViewMgr.it.push('BuildingStarMainView');
}
