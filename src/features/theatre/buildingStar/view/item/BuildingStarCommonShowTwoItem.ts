import { BuildingStarCommonShowTwoItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowTwoItem';
import { bindSeasonRanks, showSeasonRanks } from './showSeasonRanks';

/** Wide row with the player's ranks in the theatre season. `BuildingStarCommonShowItem` is the compact version. */
export class BuildingStarCommonShowTwoItem extends BuildingStarCommonShowTwoItemUI {
  constructor() {
    super();
    bindSeasonRanks(this);
  }

  setData(): void {
    showSeasonRanks(this);
  }
}
