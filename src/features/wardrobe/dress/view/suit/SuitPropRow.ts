import { SuitPropRowUI } from '#ui/dress/suit/SuitPropRow';
import type { PropRow } from '../../DressSuitUtil';

/** What clothes bring of one kind, and what the next step adds. */
export class SuitPropRow extends SuitPropRowUI {
  set dataSource(row: PropRow) {
    const [name, value, gain] = row;
    this.lblName.text = name;
    this.lblValue.text = value;
    this.lblGain.text = gain.length > 1 ? gain : '';
  }
}
