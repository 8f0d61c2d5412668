import { ItemVO } from '#data/item/ItemVO';
import type { PointerEvent } from '#engine/Stage';
import { eITEM_TYPE } from '#framework/enums/items';
import { PathUtil } from '#framework/util/PathUtil';
import { DressClothPreviewItemUI } from '#ui/dress/item/DressClothPreviewItem';
import { DressUtil } from '../../DressUtil';

const PARTNER_ITEM_TYPES: readonly number[] = [eITEM_TYPE.talent, eITEM_TYPE.talentFragment];

/** Picture, name and stars of an item, usually a piece of clothing. A tap opens the details of the piece. */
export class DressClothPreviewItem extends DressClothPreviewItemUI {
  private itemId = 0;

  constructor() {
    super();
    this.on('click', this, (tap: PointerEvent) => {
      tap.stopPropagation();
      DressUtil.openDressDetailView(this.itemId, this);
    });
  }

  set dataSource(itemId: number) {
    if (!itemId) return;
    const item = new ItemVO(itemId);
    const icon = item.getItemConfig()?.icon ?? '';
    this.itemId = itemId;
    this.imgIcon.skin = PARTNER_ITEM_TYPES.includes(item.type)
      ? PathUtil.getPaintingHeadBase(icon)
      : PathUtil.getItem(icon);
    this.txtName.text = item.itemName;
    DressUtil.setStar(this.viewStar, { refId: itemId });
  }
}
