import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { getOrderColor } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import type { CmdPetInfoVO } from '#protocol/net';
import { PetBagItemUI } from '#ui/pet/item/PetBagItem';
import { petListBadgePath } from '../../badges';
import { PetProxy } from '../../PetProxy';
import { PetRefMgr } from '../../PetRefs';
import * as rules from '../../PetRules';

const { lb33, lb34, lb35, lb36 } = Language.Lang;

/** Card of a pet in the list of the player's pets. */
export class PetItem extends PetBagItemUI {
  override $varName = 'PetItem';

  set dataSource(pet: CmdPetInfoVO) {
    const row = PetRefMgr.it.getPetRefById(pet.itemRefId);
    if (!row) return;
    const { uniqueId, itemRefId: kind, level, breakLevel } = pet;
    const owner = PetProxy.re.getPetOwner(uniqueId);
    this.imgBG.skin = PathUtil.getItemQualityBg(row.order + 1);
    this.imgVehicle.skin = PathUtil.getPetPath(kind);
    this.imgOrder.visible = owner !== null;
    if (owner) this.imgOrder.skin = PathUtil.getPaintingHeadBg(owner.ref);
    this.lbName.text = row.name;
    this.lbName.color = getOrderColor(row.order);
    this.stars.visible = breakLevel > 0;
    this.stars.setData(breakLevel);
    this.lbLv.text = StringUtil.format(lb33, level, rules.maxPetLevel(kind));
    this.txtScore.text = StringUtil.format(lb36, MathUtil.brief(rules.power(kind, pet)));
    this.txtOwner.text = StringUtil.format(lb34, owner?.ref.name ?? lb35);
    // The list reuses its cells: remove the pet's badge from the cell that showed the pet before.
    RPMgr.removeNode(petListBadgePath(uniqueId), false);
    RPMgr.setNode(this, petListBadgePath(uniqueId), ERPIconType.Default, {
      skinType: eRpSkinType.upType,
      // Keep the badge within the card: the list would cut it off.
      callback: (icon) => Object.assign(icon, { right: 0, y: 20 }),
    });
  }
}
