import { BuildingStarCommonShowItemUI } from '#ui/buildingStar/item/BuildingStarCommonShowItem';
import { bindSeasonRanks, showSeasonRanks } from './showSeasonRanks';

/** Compact sign with the player's ranks in the theatre season, shown over a picture. */
export class BuildingStarCommonShowItem extends BuildingStarCommonShowItemUI {
  constructor() {
    super();
    bindSeasonRanks(this);
  }

  setData(): void {
    showSeasonRanks(this);
  }
}
