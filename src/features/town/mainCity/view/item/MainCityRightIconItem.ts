import { MainCityRightIconItemUI } from '#ui/mainCity/item/MainCityRightIconItem';
import type { IconEntry } from '../../icons';
import { showCityIcon } from './showCityIcon';

/** Icon in the list that the arrow at the right edge unfolds. */
export class MainCityRightIconItem extends MainCityRightIconItemUI {
  set dataSource(entry: IconEntry) {
    showCityIcon(this, entry);
  }
}
