import { BuildingStarCommonShowItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowItem';
import { bindSeasonRanks, showSeasonRanks } from './showSeasonRanks';

/** The player's ranks in the season, as a compact sign over a picture. */
export class BuildingStarCommonShowItem extends BuildingStarCommonShowItemUI {
  constructor() {
    super();
    bindSeasonRanks(this);
  }

  setData(): void {
    showSeasonRanks(this);
  }
}
