import { RPMgr } from '#data/redpoint/RPMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { PetBookBoxItemUI } from '#ui/pet/item/PetBookBoxItem';
import { PetProxy } from '../../PetProxy';
import type { PetRef } from '../../PetRefs';

const FADED = 0.45;

/** Picture of a pet in the pet book. Translucent until the player has found a pet of this kind. */
export class PetBookBoxItem extends PetBookBoxItemUI {
  override $varName = 'PetBookItem';

  set dataSource(row: PetRef) {
    const { re } = PetProxy;
    const isMet = re.getPetIsGet(row.refId);
    this.imgOrder.skin = PathUtil.getItemQualityBg(row.order + 1);
    this.imgPet.skin = PathUtil.getPetPath(row.refId);
    this.imgPet.alpha = isMet ? 1 : FADED;
    this.imgNotHas.visible = !isMet;
    this.lbName.text = row.name;
    RPMgr.setIcon(re.isPetCanActive(row.refId), this);
  }
}
