import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { BaseMediator } from '#framework/view/BaseMediator';
import type { ListedAttribute } from '#kit/cell/AttributeRow';
import { celebrate } from '#kit/reward/celebrate';
import type { CmdPetInfoVO } from '#protocol/net';
import { PetProxy } from '../PetProxy';
import { type PetRef, PetRefMgr } from '../PetRefs';
import { PetUtil } from '../PetUtil';

interface PopupUI extends Node {
  readonly boxPicture: Node;
  readonly listAttr: List<ListedAttribute>;
  readonly boxEffect: Node;
  readonly boxEffectFront: Node;
}

/** Base class of popups with a pet's attributes before and after an upgrade. The argument is the pet's id. */
export abstract class GrowthPopup extends BaseMediator<PopupUI, number | bigint> {
  protected abstract rows(pet: CmdPetInfoVO, row: PetRef): readonly ListedAttribute[];

  protected override updateUI(): void {
    const pet = PetProxy.re.getPetInfoByUniqueId(this.args);
    const row = pet && PetRefMgr.it.getPetRefById(pet.itemRefId);
    if (!row) {
      this.destroy();
      return;
    }
    PetUtil.putPetIntoContainer(row.refId, this.ui.boxPicture);
    this.ui.listAttr.array = [...this.rows(pet, row)];
    celebrate(this.ui);
  }
}
