import { BuildingStarCommonShowTwoItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowTwoItem';
import { followPlaces, showPlaces } from './showPlaces';

/** Her places of the season, as a line of a page. */
export class BuildingStarCommonShowTwoItem extends BuildingStarCommonShowTwoItemUI {
  constructor() {
    super();
    followPlaces(this);
  }

  setData(): void {
    showPlaces(this);
  }
}
