import { CommonProxy } from '#data/player/CommonProxy';
import { TimerUtils } from '#framework/util/TimerUtils';
import { MainCitySmallIconItemUI } from '#ui/mainCity/item/MainCitySmallIconItem';
import type { IconEntry } from '../../icons';
import { showIcon } from './showIcon';

const FIRST_VISIT = 'taskFirstLogin';

/** A small icon at the right edge. */
export class MainCitySmallIconItem extends MainCitySmallIconItemUI {
  set dataSource(entry: IconEntry | null) {
    if (entry) showIcon(this, entry, () => this.noteVisit());
  }

  private noteVisit(): void {
    void CommonProxy.re.sendPlayerAppendInfoSave(FIRST_VISIT, `${TimerUtils.serverTime}`);
  }
}
