import { MainCityRightIconItemUI } from '#ui/mainCity/item/MainCityRightIconItem';
import type { IconEntry } from '../../icons';
import { showCityIcon } from './showCityIcon';

/** Icon in the list that opens when the player taps the arrow at the right edge of the main city. */
export class MainCityRightIconItem extends MainCityRightIconItemUI {
  set dataSource(entry: IconEntry) {
    showCityIcon(this, entry);
  }
}
