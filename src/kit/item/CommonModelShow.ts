import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { eITEM_TYPE } from '#framework/enums/items';
import { PathUtil } from '#framework/util/PathUtil';
import { CommonModelShowUI } from '#ui/kit/item/CommonModelShow';
import { kitHooks } from '../hooks';

/** Shows an item as a large picture: a partner, a figure in a suit, a vehicle, a pet or the item's icon. */
export class CommonModelShow extends CommonModelShowUI {
  private itemId = 0;

  constructor() {
    super();
    this.on('click', this, () => ItemUtils.showCustomItemDetail(new ItemVO(this.itemId)));
  }

  /** Shows an item; 0 hides the picture. */
  setData(itemId: number): void {
    const { imgTalent, boxFemale, boxVehicle, imgItem } = this;
    this.itemId = itemId;
    this.visible = itemId !== 0;
    if (!itemId) return;
    const item = new ItemVO(itemId);
    const row = item.getItemConfig();
    imgTalent.visible = row?.type === eITEM_TYPE.talent;
    boxFemale.visible = row?.type === eITEM_TYPE.suit;
    const isPet = row?.type === eITEM_TYPE.pet;
    boxVehicle.visible = isPet || row?.type === eITEM_TYPE.vehicle;
    imgItem.visible = !imgTalent.visible && !boxFemale.visible && !boxVehicle.visible;
    if (imgItem.visible) imgItem.skin = item.getItemIcon();
    if (imgTalent.visible) imgTalent.skin = PathUtil.getPaintingLargeBase(row!.icon);
    if (boxFemale.visible) void boxFemale.suit(Number(row!.effectValue));
    if (isPet) kitHooks.showPet(itemId, boxVehicle);
    else if (boxVehicle.visible) kitHooks.showVehicle(itemId, boxVehicle);
  }
}
