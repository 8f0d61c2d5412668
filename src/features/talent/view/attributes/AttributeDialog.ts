import type { eAttributeType } from '#framework/enums/talents';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { AttributeDialogUI } from '#ui/talent/attributes/AttributeDialog';
import { FightUtil } from '../../../fight/FightUtil';
import { TalentUtil, type ValueGroup } from '../../TalentUtil';
import { AttrContentView } from './AttrContentView';

/** What she is known by; all others stand together on the last tab. */
const MAIN = 3;

/** Where a partner's values come from, line by line. */
export class AttributeDialog extends view(AttributeDialogUI)<number> {
  private groups: readonly ValueGroup[] = [];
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
    const isMain = tab < MAIN;
    for (const { types, own, rates, extra } of isMain ? [this.groups[tab]!] : this.groups.slice(MAIN)) {
      const block = box.addChild(new AttrContentView());
      if (isMain) block.setData(types[0]!, [own, rates, extra], types.map(this.worth).join('-'));
      else block.setData(types[0]!, [extra, rates]);
    }
    content.vScrollBar.value = 0;
  }

  private worth = (type: eAttributeType): string => MathUtil.brief(FightUtil.getTalentFightShowValue(this.args, type));
}
