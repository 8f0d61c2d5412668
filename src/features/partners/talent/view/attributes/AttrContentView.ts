import { Language } from '#framework/Language';
import { AttrContentViewUI } from '#ui/talent/attributes/AttrContentView';
import type { ValueLine } from '../../TalentUtil';
import { AttrItem1 } from './AttrItem1';

/** One attribute: how much there is, and where it comes from. */
export class AttrContentView extends AttrContentViewUI {
  /** The second section holds ratios. */
  setData(type: number, sections: readonly (readonly ValueLine[])[], value: string): void {
    this.lbTitle.text = `${Language.propName[type as keyof typeof Language.propName]}:  ${value}`;
    this.boxSection.destroyChildren();
    for (const [index, lines] of sections.entries()) {
      this.boxSection.addChild(new AttrItem1()).setData(index, lines);
    }
  }
}
