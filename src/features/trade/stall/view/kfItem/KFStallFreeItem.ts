import { KFStallFreeItemUI } from '#ui/stall/kfItem/KFStallFreeItem';
import type { StallPlace } from '../../KFStallVO';
import { showStallPlace } from './showPlace';

/** Place of a night market stall at which all places have the same income. */
export class KFStallFreeItem extends KFStallFreeItemUI {
  set dataSource(place: StallPlace) {
    showStallPlace(this, place);
  }
}
