import { ItemVO } from '#data/item/ItemVO';
import type { ItemRef } from '#data/ref/tables/ItemRefs';
import { eITEM_TYPE } from '#framework/enums/items';
import { CommonModelNameUI } from '#ui/kit/item/CommonModelName';
import { kitHooks } from '../hooks';

interface Kind {
  readonly badge: string;
  stars(row: ItemRef): number;
}

const KINDS: Readonly<Record<number, Kind>> = {
  [eITEM_TYPE.talent]: { badge: 'ui/common/vip_bs_hb.png', stars: () => 0 },
  [eITEM_TYPE.suit]: {
    badge: 'ui/common/vip_bs_fz.png',
    stars: ({ effectValue }) => kitHooks.suitStars(Number(effectValue)),
  },
  [eITEM_TYPE.vehicle]: { badge: 'ui/common/vip_bs_zq.png', stars: ({ star }) => star },
};

/** Label with the name, type and stars of an item. `CommonModelShow` displays the item's picture. */
export class CommonModelName extends CommonModelNameUI {
  setImgName(skin: string): void {
    this.imgName.skin = skin;
  }

  /** Shows an item's name; 0 hides the label. */
  setData(itemId: number): void {
    this.visible = itemId !== 0;
    if (!itemId) return;
    const item = new ItemVO(itemId);
    const row = item.getItemConfig();
    const kind = KINDS[row?.type ?? -1];
    const stars = (row && kind?.stars(row)) ?? 0;
    this.lbItem.text = item.itemName;
    this.imgType.skin = kind?.badge ?? '';
    this.listStar.visible = stars > 0;
    this.listStar.array = Array(stars).fill(row);
  }
}
