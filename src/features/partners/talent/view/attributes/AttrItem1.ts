import { Language } from '#framework/Language';
import { NumberFormat } from '#framework/util/NumberFormat';
import { AttrItem1UI } from '#ui/talent/attributes/AttrItem1';
import type { BreakdownRow } from '../../TalentUtil';
import type { AttrItem2 } from './AttrItem2';

/** Section of `AttributeDialog`: basic values, percentage bonuses or fixed bonuses, with a row for each source. */
export class AttrItem1 extends AttrItem1UI {
  setData(index: number, lines: readonly BreakdownRow[]): void {
    const [first = 0, second = 0] = sumRows(lines);
    const text = (sum: number): string => (index === 1 ? `${NumberFormat.brief(100 * sum)}%` : NumberFormat.brief(sum));
    const title = [Language.w39, Language.w40, Language.w41][index];
    this.lbTitle.text = `${title}:  ${text(first)}${second === 0 ? '' : `-${text(second)}`}`;
    this.listLine.renderHandler = (cell: AttrItem2, at: number) =>
      cell.setData(index, lines[at]!.label, lines[at]!.values);
    this.listLine.array = lines;
  }
}

/** Adds up the values of all sources, separately for each attribute, such as minimum and maximum attack. */
const sumRows = (lines: readonly BreakdownRow[]): number[] =>
  (lines[0]?.values ?? []).map((_, i) => lines.reduce((sum, { values }) => sum + (values[i] ?? 0), 0));
