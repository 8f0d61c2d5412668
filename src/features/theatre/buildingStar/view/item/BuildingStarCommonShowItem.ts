import { BuildingStarCommonShowItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowItem';
import { bindSeasonRanks, showSeasonRanks } from './showSeasonRanks';

/** Compact sign with the player's ranks in the theatre season. `BuildingStarCommonShowTwoItem` is the wide version. */
export class BuildingStarCommonShowItem extends BuildingStarCommonShowItemUI {
  constructor() {
    super();
    bindSeasonRanks(this);
  }

  setData(): void {
    showSeasonRanks(this);
  }
}
