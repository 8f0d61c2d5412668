import type { Node } from '#engine/Node';
import { CompanionPage, type CompanionProfile } from '#features/partners/companion/view/CompanionPage';
import { type PetRef, PetRefMgr } from '../PetRefs';
import type { Pet } from '../PetRules';
import * as rules from '../PetRules';
import { PetUtil } from '../PetUtil';

/** Base class of pages about one of the player's pets, or about a kind of pet (a pet without `uniqueId`). */
export abstract class PetPage<A = unknown> extends CompanionPage<Pet, A> {
  protected get row(): PetRef {
    return PetRefMgr.it.getPetRefById(this.one.itemRefId ?? 0)!;
  }

  protected override portraitOf(pet: Pet): CompanionProfile {
    const { refId, name, order } = this.row;
    return { kind: refId, name, order, stars: pet.breakLevel ?? 0, power: rules.power(refId, pet) };
  }

  protected override draw(kind: number, box: Node): void {
    PetUtil.putPetIntoContainer(kind, box);
  }
}
