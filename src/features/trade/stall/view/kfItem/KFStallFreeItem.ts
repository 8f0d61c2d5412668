import { KFStallFreeItemUI } from '#ui/stall/kfItem/KFStallFreeItem';
import type { StallPlace } from '../../KFStallVO';
import { showPlace } from './showPlace';

/** Place of a night market stall at which all places have the same income. */
export class KFStallFreeItem extends KFStallFreeItemUI {
  set dataSource(place: StallPlace) {
    showPlace(this, place);
  }
}
