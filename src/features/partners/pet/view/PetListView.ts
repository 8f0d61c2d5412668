/*
 * Supplies the pet chooser with its choices. Pets come from `PetProxy` and pass through
 * `choiceOf`, which joins the pet's own data with its row in the design table, its calculated
 * power and its owner. The pet that a partner already has and the pets in the list take the same
 * path, so both are described alike.
 */
import { attributeSummary } from '#features/partners/companion/attributeLines';
import { CompanionChooser } from '#features/partners/companion/view/CompanionChooser';
import type { CompanionChoice } from '#features/partners/companion/view/item/CompanionRow';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { view } from '#framework/view/view';
import type { CmdPetInfoVO } from '#protocol/net';
import { PetListViewUI } from '#ui/pet/PetListView';
import { PetProxy } from '../PetProxy';
import { PetRefMgr } from '../PetRefs';
import * as rules from '../PetRules';

function choiceOf(pet: CmdPetInfoVO): CompanionChoice {
  const { uniqueId, itemRefId: kind, level, injectionInfo } = pet;
  // A kind without a row still gives a choice, with an empty name and order 1.
  const row = PetRefMgr.it.getPetRefById(kind);
  return {
    id: longToNumber(uniqueId),
    kind,
    level,
    soul: `${injectionInfo?.level ?? 0}${Language.p908}`,
    name: row?.name ?? '',
    order: row?.order ?? 1,
    facts: attributeSummary(rules.shownAttributes(kind, pet)),
    power: rules.power(kind, pet),
    owner: PetProxy.re.getPetOwner(uniqueId),
  };
}

export class PetListView extends view(PetListViewUI, eOpenRefId.pet, CompanionChooser) {
  protected readonly showsAll = { get: UserLocalStore.getPetSelect, set: UserLocalStore.setPetSelect };
  protected readonly ways = [eGetWayType.PET_LOTTERY, eGetWayType.SILK_ROAD];
  protected get words() {
    return { others: Language.languagePet.wornByOthers, isHers: Language.t39 };
  }

  protected own(talent: number): CompanionChoice | null {
    const pet = PetProxy.re.getPetInfoByTalentId(talent);
    return pet && choiceOf(pet);
  }

  /**
   * Pets that the player can choose for a partner: first those that already have a partner, then the others. The
   * strongest pets come first in both groups. If `all` is false, only pets without a partner.
   */
  protected choices(all: boolean): CompanionChoice[] {
    const { re } = PetProxy;
    const pets = all ? re.getPetList(this.args[0]) : re.getUnclaimedPetList();
    // `Number(!owner)` is 0 with an owner and 1 without: an owned pet of power 50 comes before
    // free ones of 90 and 70. `map` makes a new array, so sorting leaves the proxy's list in its
    // own order.
    return pets.map(choiceOf).sort((a, b) => Number(!a.owner) - Number(!b.owner) || b.power - a.power);
  }
}
