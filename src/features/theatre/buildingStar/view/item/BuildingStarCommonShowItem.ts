import { BuildingStarCommonShowItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowItem';
import { followPlaces, showPlaces } from './showPlaces';

/** Her places of the season, over a picture. */
export class BuildingStarCommonShowItem extends BuildingStarCommonShowItemUI {
  constructor() {
    super();
    followPlaces(this);
  }

  setData(): void {
    showPlaces(this);
  }
}
