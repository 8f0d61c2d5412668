/*
 * Draws one page of the pet book and lets the player activate its bonus. Setting `dataSource`
 * rebuilds everything from the table row and the current state in `PetProxy`, including both tap
 * handlers. A cell that is given another page therefore acts on the new page, not on the previous
 * one.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { submit } from '#kit/view/tap';
import { PetBookItemUI } from '#ui/pet/item/PetBookItem';
import { PetProxy } from '../../PetProxy';
import { type PetBookRef, type PetRef, PetRefMgr } from '../../PetRefs';
import { PetUtil } from '../../PetUtil';

const COLOURS = ['#63aa8f', '#5c90b8', '#b666d1', '#dc8d48', '#f46363'];

/** Page of the pet book: a group of pets, and the bonuses that all partners get when the group is complete. */
export class PetBookItem extends PetBookItemUI {
  set dataSource(page: PetBookRef) {
    this.show(page);
  }

  private show({ refId, name, petId, effect }: PetBookRef): void {
    const { re } = PetProxy;
    const [isActive, canActive] = [re.getBookIsActive(refId), re.isBookCanActive(refId)];
    const { btnActive } = this;
    this.txtName.text = name;
    // Page ids start at 1, so page 2 takes the second colour. Ids beyond the list fall back to the
    // first.
    this.txtName.color = COLOURS[refId - 1] ?? COLOURS[0]!;
    // Ids without a row in the pet table are dropped.
    this.listPet.array = petId.flatMap((id) => PetRefMgr.it.getPetRefById(id) ?? []);
    this.listPet.tapHandler = (pet: PetRef) => PetUtil.showPetBookView(pet.refId);
    this.lbAttr.text = PetUtil.filterAttrMax(FightAttributionVO.parseByArr(effect).attrs)
      .filter(({ attrNum, tenThousand }) => attrNum || tenThousand)
      .map(
        (one) =>
          `${PetUtil.getPetAttrChineseName(one.attrRefId)}+${PetUtil.getPetAttrShowStr(one, one.tenThousand > 0)}`,
      )
      .join('  ');
    btnActive.visible = !isActive;
    btnActive.gray = !canActive;
    this.imgDone.visible = isActive;
    RPMgr.setIcon(canActive, btnActive);
    btnActive.clickHandler = () => {
      // Asked at the moment of the tap, not taken from `canActive` above. An incomplete page only
      // shows a tip.
      if (re.getBookCanActive(refId)) void submit(btnActive, () => re.requestPetActive(refId));
      else gameHooks.showTips(Language.languagePet.petBookNotGetAll);
    };
  }
}
