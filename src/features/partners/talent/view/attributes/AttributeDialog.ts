import { attributeGroup } from '#features/partners/fight/AttributeRules';
import { attributeText } from '#features/partners/fight/attributes';
import { FightUtil } from '#features/partners/fight/FightUtil';
import type { eAttributeType } from '#framework/enums/talents';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { AttributeDialogUI } from '#ui/talent/attributes/AttributeDialog';
import { type AttributeBreakdown, TalentUtil } from '../../TalentUtil';
import { AttrContentView } from './AttrContentView';

/** Number of attribute groups with their own tab. All others share the last tab. */
const OWN_TABS = 3;

/** Shows where a partner's attributes come from, with the amount from each source. */
export class AttributeDialog extends view(AttributeDialogUI)<number> {
  private groups: readonly AttributeBreakdown[] = [];
  private shown = -1;

  protected override onInitUI(): void {
    this.ui.tab.selectHandler = (tab: number) => this.show(tab);
  }

  protected override updateUI(): void {
    this.groups = TalentUtil.getPropDict(this.args);
    this.shown = -1;
    this.ui.tab.selectedIndex = 0;
    this.show(0);
  }

  private show(tab: number): void {
    if (tab === this.shown) return;
    this.shown = tab;
    const { box, content } = this.ui;
    box.destroyChildren();
    const isMain = tab < OWN_TABS;
    for (const { types, own, rates, extra } of isMain ? [this.groups[tab]!] : this.groups.slice(OWN_TABS)) {
      const sections = isMain ? [own, rates, extra] : [extra, rates];
      box.addChild(new AttrContentView()).setData(types[0]!, sections, types.map(this.finalText).join('-'));
    }
    content.vScrollBar.value = 0;
  }

  /** Final value of an attribute. Can exceed the sum of the listed sources, because some bonuses aren't listed. */
  private finalText = (type: eAttributeType): string =>
    attributeGroup(type) === 'ratio'
      ? attributeText(type, FightUtil.getTalentFightValue(this.args, type) / 10_000)
      : MathUtil.brief(FightUtil.getTalentFightShowValue(this.args, type));
}
