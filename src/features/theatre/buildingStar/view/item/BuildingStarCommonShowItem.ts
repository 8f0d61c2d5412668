import { BuildingStarCommonShowItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowItem';
import { followPlaces, showPlaces } from './showPlaces';

/** The player's ranks in the season, as a compact sign over a picture. */
export class BuildingStarCommonShowItem extends BuildingStarCommonShowItemUI {
  constructor() {
    super();
    followPlaces(this);
  }

  setData(): void {
    showPlaces(this);
  }
}
