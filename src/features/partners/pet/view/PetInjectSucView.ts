/*
 * Compares the soul level that a pet has just reached with the level below it. The message holds
 * the level already reached, so the `next` column comes from that level and `now` from the one
 * before. Both columns are read from the soul table, not from the pet's own injected amounts.
 */
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ListedAttribute } from '#kit/cell/AttributeRow';
import type { CmdPetInfoVO } from '#protocol/net';
import { PetInjectSucViewUI } from '#ui/pet/PetInjectSucView';
import { type PetRef, PetSoulRefMgr } from '../PetRefs';
import { maxInjected } from '../PetRules';
import { PetUtil } from '../PetUtil';
import { GrowthPopup } from './GrowthPopup';

const { petInjectSucName, petInjectSucMaxName } = Language.languagePet;

/** Popup about a pet's new soul level, with each attribute and its maximum before and after. */
export class PetInjectSucView extends view(PetInjectSucViewUI, eOpenRefId.pet, GrowthPopup) {
  protected rows({ injectionInfo }: CmdPetInfoVO, { refId, attrId }: PetRef): ListedAttribute[] {
    const level = injectionInfo?.level ?? 0;
    // At level 3 this reads the rows for levels 2 and 3. Without injection info the level counts
    // as 0, and the lookup is for -1 and 0.
    const [before, after] = [level - 1, level].map((at) => PetSoulRefMgr.it.getPetSoulRef(refId, at));
    if (!before || !after) return [];
    const told = (soul: typeof before, type: number): string =>
      FightAttributionVO.parseByArr(soul.effect).getAttrVOByType(type).getShowValue();
    // One row for the level, then two per attribute: three attributes give seven rows.
    return [
      { name: petInjectSucName, now: before.level + Language.p908, next: after.level + Language.p908 },
      ...attrId.flatMap((type): ListedAttribute[] => {
        const name = PetUtil.getPetAttrChineseName(type);
        return [
          { name, now: told(before, type), next: told(after, type) },
          {
            name: StringUtil.format(petInjectSucMaxName, name),
            now: maxInjected(before, type),
            next: maxInjected(after, type),
          },
        ];
      }),
    ];
  }
}
