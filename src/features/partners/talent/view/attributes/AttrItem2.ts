import { colour } from '#assets/art/tokens';
import { NumberFormat } from '#framework/util/NumberFormat';
import { AttrItem2UI } from '#ui/talent/attributes/AttrItem2';

/** Row of `AttributeDialog`: a source of a partner's attribute, such as the level, and the amount from it. */
export class AttrItem2 extends AttrItem2UI {
  setData(section: number, label: string, values: readonly number[]): void {
    const shown = section === 1 ? values.map(percent) : values;
    this.lbItem.text = label;
    this.lbValue.text = `+${shown.map((value) => NumberFormat.brief(value)).join('-')}${section === 1 ? '%' : ''}`;
    this.lbValue.color = values.some(Boolean) ? colour.good : colour.hint;
  }
}

/** Converts a ratio to a percentage with one decimal, rounded down. */
const percent = (ratio: number): number => Math.floor(Number((1000 * ratio).toFixed(4))) / 10;
