import type { PointerEvent } from '#engine/Stage';
import { fullAttributeName } from '#features/partners/fight/attributes';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { TalentItemUseItemUI } from '#ui/talent/training/TalentItemUseItem';
import { TalentProxy } from '../../TalentProxy';
import { TalentItemBaseUse } from './TalentItemBaseUse';

/** List item of `TalentTrainingUseItemDialog`: a partner that the player can train with the selected item. */
export class TalentItemUseItem extends TalentItemUseItemUI {
  private readonly rule = new TalentItemBaseUse();

  constructor() {
    super();
    this.btnUse.clickHandler = (tap: PointerEvent) => this.rule.use(tap);
  }

  set dataSource(row: readonly [talent: number, item: number, attribute: number]) {
    this.setData(...row);
  }

  setData(talent: number, item: number, attribute: number): void {
    const { trained, most } = this.rule.setData(item, talent, attribute);
    const { ref, level } = TalentProxy.re.getTalentInfoVO(talent)!;
    const label = fullAttributeName(attribute);
    this.viewItem.skin = PathUtil.getPaintingHeadBg(ref);
    this.lbName.text = ref.name;
    this.lbLv.text = `Lv.${level}`;
    this.lbOperate.text = `${label}: ${MathUtil.brief(FightUtil.getTalentFightShowValue(talent, attribute))}`;
    this.lbTypeValue.text = `${label}${Language.p749}`;
    this.bar.value = most > 0 ? trained / most : 0;
    this.lb1.text = `${trained}/${most}`;
    this.btnUse.gray = !this.rule.isUse();
  }
}
