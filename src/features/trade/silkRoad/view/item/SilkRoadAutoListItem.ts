import { colour } from '#assets/art/tokens';
import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { CmdSilkRoadItem } from '#protocol/net';
import { SilkRoadAutoListItemUI } from '#ui/silkRoad/item/SilkRoadAutoListItem';

/** List item for a good that the automatic trade bought or sold, with its purchase price per piece. */
export class SilkRoadAutoListItem extends SilkRoadAutoListItemUI {
  set dataSource(deal: (CmdSilkRoadItem & { readonly isSold: boolean }) | undefined) {
    if (!deal) return;
    this.item.setData(new ItemVO(deal.itemRefId, deal.count));
    this.imgCost.skin = new ItemVO(eCURRENCY_INITIAL_TYPE.SILK_ROAD_COIN1).getItemIcon();
    this.lbCost.text = `${deal.price}`;
    this.lbCost.color = deal.isSold ? colour.good : colour.bad;
  }
}
