import { Language } from '#framework/Language';
import { AttrContentViewUI } from '#ui/talent/attributes/AttrContentView';
import type { BreakdownRow } from '../../TalentUtil';
import { AttrItem1 } from './AttrItem1';

/** Part of `AttributeDialog` about one attribute: the final value, and the sources that add to it. */
export class AttrContentView extends AttrContentViewUI {
  /** Shows an attribute's `value` and its sources. `sections[1]` contains percentages, the others fixed values. */
  setData(type: number, sections: readonly (readonly BreakdownRow[])[], value: string): void {
    this.lbTitle.text = `${Language.propName[type as keyof typeof Language.propName]}:  ${value}`;
    this.boxSection.destroyChildren();
    for (const [index, lines] of sections.entries()) {
      this.boxSection.addChild(new AttrItem1()).setData(index, lines);
    }
  }
}
