import { ItemUtils } from '#data/item/ItemUtils';
import type { Deal, Goods } from '#features/activities/activity/goodsRows';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eITEM_TYPE } from '#framework/enums/items';

export interface Offer {
  readonly reward: string;
}

const itemOf = ({ reward }: Offer) => ItemUtils.design2itemList(reward)[0];

/** Nothing where it is no suit. */
export function piecesIn(offer: Offer): readonly number[] {
  const item = itemOf(offer);
  if (item?.type !== eITEM_TYPE.suit) return [];
  return (
    ClothingSuitRefMgr.it.getClothingSuitRefById(DressUtil.getSuitIdByItemId(item.itemRefId))?.clothingRefIds ?? []
  );
}

/** What has come along with all that she exchanged: a suit's pieces, or a suit whose pieces she has one by one. */
export function comesWith(exchanged: readonly Offer[]): (offer: Offer) => boolean {
  const single = new Set(exchanged.map((one) => itemOf(one)?.itemRefId));
  const inSuits = new Set(exchanged.flatMap(piecesIn));
  return (offer) => {
    const pieces = piecesIn(offer);
    return pieces.length > 0 ? pieces.every((piece) => single.has(piece)) : inSuits.has(itemOf(offer)?.itemRefId ?? 0);
  };
}

/** How often she has had each. What came along with others isn't offered to her again. */
export function exchangedOf(goods: readonly Goods[], count: Deal['count']): Deal['count'] {
  const came = goods.filter(comesWith(goods.filter(({ refId }) => count(refId) > 0)));
  return (refId) => came.find((one) => one.refId === refId)?.most ?? count(refId);
}
