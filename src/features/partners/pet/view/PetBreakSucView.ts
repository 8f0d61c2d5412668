import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { ListedAttribute } from '#kit/cell/AttributeRow';
import type { CmdPetInfoVO } from '#protocol/net';
import { PetBreakSucViewUI } from '#ui/pet/PetBreakSucView';
import type { PetRef } from '../PetRefs';
import { GrowthPopup } from './GrowthPopup';
import { compareStarBonuses } from './starFacts';

/** Maximum number of attributes that fit into the popup. */
const MAX_ATTRIBUTES = 6;

/** Popup about a pet's new star, with the attributes before and after. */
export class PetBreakSucView extends view(PetBreakSucViewUI, eOpenRefId.pet, GrowthPopup) {
  protected rows({ breakLevel }: CmdPetInfoVO, row: PetRef): ListedAttribute[] {
    const star = (count: number): string => count + Language.t43;
    return [
      { name: Language.languagePet.petBreakSucName, now: star(breakLevel - 1), next: star(breakLevel) },
      ...compareStarBonuses(row, breakLevel - 1).slice(0, MAX_ATTRIBUTES),
    ];
  }
}
