import { BuildingStarCommonShowTwoItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowTwoItem';
import { bindSeasonRanks, showSeasonRanks } from './showSeasonRanks';

/** Row across the whole page with the player's ranks in the theatre season. */
export class BuildingStarCommonShowTwoItem extends BuildingStarCommonShowTwoItemUI {
  constructor() {
    super();
    bindSeasonRanks(this);
  }

  setData(): void {
    showSeasonRanks(this);
  }
}
