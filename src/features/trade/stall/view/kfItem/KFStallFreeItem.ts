import { KFStallFreeItemUI } from '#ui/stall/kfItem/KFStallFreeItem';
import type { StallPlace } from '../../KFStallVO';
import { showPlace } from './showPlace';

/** A place where everybody stands alike. */
export class KFStallFreeItem extends KFStallFreeItemUI {
  set dataSource(place: StallPlace) {
    showPlace(this, place);
  }
}
