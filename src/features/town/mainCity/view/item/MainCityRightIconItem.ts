import { MainCityRightIconItemUI } from '#ui/mainCity/item/MainCityRightIconItem';
import type { IconEntry } from '../../icons';
import { showIcon } from './showIcon';

/** An icon of the column behind the right arrow. */
export class MainCityRightIconItem extends MainCityRightIconItemUI {
  set dataSource(entry: IconEntry) {
    showIcon(this, entry);
  }
}
