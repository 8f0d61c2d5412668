import { SuitPropRowUI } from '#ui/dress/suit/SuitPropRow';
import type { PropRow } from '../../DressSuitUtil';

/** What clothes bring of one kind. */
export class SuitPropRow extends SuitPropRowUI {
  override $varName = 'SuitPropRow';

  set dataSource(row: PropRow | undefined) {
    if (row) [this.lblName.text, this.lblValue.text] = row;
  }
}
