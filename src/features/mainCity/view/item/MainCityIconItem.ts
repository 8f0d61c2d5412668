import { MainCityIconItemUI } from '#ui/mainCity/item/MainCityIconItem';
import type { IconEntry } from '../../icons';
import { showIcon } from './showIcon';

/** A large icon of the main city. */
export class MainCityIconItem extends MainCityIconItemUI {
  set dataSource(entry: IconEntry | null) {
    if (entry) showIcon(this, entry);
  }
}
