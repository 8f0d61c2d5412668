import { colour } from '#assets/art/tokens';
import { NumberFormat } from '#framework/util/NumberFormat';
import { AttrItem2UI } from '#ui/talent/attributes/AttrItem2';

/** Where some of an attribute comes from. */
export class AttrItem2 extends AttrItem2UI {
  setData(section: number, label: string, values: readonly number[]): void {
    const shown = section === 1 ? values.map(percent) : values;
    this.lbItem.text = label;
    this.lbValue.text = `+${shown.map((value) => NumberFormat.brief(value)).join('-')}${section === 1 ? '%' : ''}`;
    this.lbValue.color = values.some(Boolean) ? colour.good : colour.hint;
  }
}

/** With one decimal; what is beyond is left out. */
const percent = (ratio: number): number => Math.floor(Number((1000 * ratio).toFixed(4))) / 10;
