import { BuildingStarCommonShowTwoItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowTwoItem';
import { followPlaces, showPlaces } from './showPlaces';

/** The player's ranks in the season, as a row across the page. */
export class BuildingStarCommonShowTwoItem extends BuildingStarCommonShowTwoItemUI {
  constructor() {
    super();
    followPlaces(this);
  }

  setData(): void {
    showPlaces(this);
  }
}
