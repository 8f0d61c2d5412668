import { SuitPropRowUI } from '#ui/dress/suit/SuitPropRow';
import type { AttributeTexts } from '../../DressSuitUtil';

/** Partner attribute that clothes increase: name, bonus, and the gain from the next upgrade. */
export class SuitPropRow extends SuitPropRowUI {
  set dataSource(row: AttributeTexts) {
    const [name, value, gain] = row;
    this.lblName.text = name;
    this.lblValue.text = value;
    this.lblGain.text = gain.length > 1 ? gain : '';
  }
}
