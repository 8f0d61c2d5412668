import { Language } from '#framework/Language';
import { NumberFormat } from '#framework/util/NumberFormat';
import { AttrContentViewUI } from '#ui/talent/attributes/AttrContentView';
import { groupOf } from '../../../fight/AttributeRules';
import type { ValueLine } from '../../TalentUtil';
import { AttrItem1 } from './AttrItem1';
import { sumOf } from './sums';

/** One attribute: how much there is, and where it comes from. */
export class AttrContentView extends AttrContentViewUI {
  override $varName = 'AttrContentView';

  /** The second section holds ratios. Without a value the sections are added up. */
  setData(type: number, sections: readonly (readonly ValueLine[])[], value = totalOf(type, sections)): void {
    this.lbTitle.text = `${Language.propName[type as keyof typeof Language.propName]}:  ${value}`;
    this.boxSection.destroyChildren();
    for (const [index, lines] of sections.entries()) {
      this.boxSection.addChild(new AttrItem1()).setData(index, lines);
    }
  }
}

function totalOf(type: number, [values = [], rates = []]: readonly (readonly ValueLine[])[]): string {
  const ratios = sumOf(rates);
  // Some attributes are nothing but ratios.
  if (groupOf(type) === 'ratio') return ratios[0] ? `${NumberFormat.brief(100 * ratios[0])}%` : '';
  const totals = sumOf(values).map((sum, i) => sum * (1 + (ratios[i] ?? 0)));
  return totals
    .filter(Boolean)
    .map((total) => NumberFormat.brief(total))
    .join('-');
}
