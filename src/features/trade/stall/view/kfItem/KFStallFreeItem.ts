import { KFStallFreeItemUI } from '#ui/stall/kfItem/KFStallFreeItem';
import type { StallPlace } from '../../KFStallVO';
import { showStallPlace } from './showPlace';

/** List item for a place at a night market stall. `KFStallGuildItem` is used for guilds' stalls instead. */
export class KFStallFreeItem extends KFStallFreeItemUI {
  set dataSource(place: StallPlace) {
    showStallPlace(this, place);
  }
}
