import { BuildingStarCommonShowTwoItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowTwoItem';
import { bindSeasonRanks, showSeasonRanks } from './showSeasonRanks';

/** The player's ranks in the season, as a row across the page. */
export class BuildingStarCommonShowTwoItem extends BuildingStarCommonShowTwoItemUI {
  constructor() {
    super();
    bindSeasonRanks(this);
  }

  setData(): void {
    showSeasonRanks(this);
  }
}
