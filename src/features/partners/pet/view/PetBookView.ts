import type { AttributeType } from '#features/partners/fight/AttributeRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eAttributeType } from '#framework/enums/talents';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { ListedAttribute } from '#kit/cell/AttributeRow';
import { CmdCode } from '#protocol/codes';
import { PetBookViewUI } from '#ui/pet/PetBookView';
import { PetProxy } from '../PetProxy';
import { PetBookRefMgr } from '../PetRefs';
import { PetUtil } from '../PetUtil';

const { minAtk, minHp, crit, def, damageAdd, damageDel } = eAttributeType;
/**
 * Attributes in the summary of all activated pages, listed even if their bonus is 0. `VALUES` are shown as numbers,
 * `RATIOS` as percentages.
 */
const VALUES: readonly AttributeType[] = [minAtk, minHp, crit, def];
const RATIOS: readonly AttributeType[] = [minAtk, minHp, damageAdd, damageDel];

/** Pet book, a collection of all kinds of pets. Complete pages can be activated, to strengthen all partners. */
export class PetBookView extends view(PetBookViewUI, eOpenRefId.pet) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.PetInfo, CmdCode.PetActive, CmdCode.PetGift], this.updateUI);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const sum = PetProxy.re.getBookAttributionVO();
    ui.list.array = PetBookRefMgr.it.getAllRefs();
    const row = (type: AttributeType, asRatio: boolean): ListedAttribute => ({
      // Some attributes are listed twice, as a number and as a percentage: add a suffix to the name of the percentage.
      name: PetUtil.getPetAttrChineseName(type) + (asRatio && VALUES.includes(type) ? Language.t38 : ''),
      now: PetUtil.getPetAttrShowStr(sum.getAttrVOByType(type), asRatio),
    });
    ui.listEffect.array = VALUES.flatMap((type, i) => [row(type, false), row(RATIOS[i]!, true)]);
  }
}
