import { ItemUtils } from '#data/item/ItemUtils';
import type { Goods, PurchaseHandlers } from '#features/activities/activity/goodsRows';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eITEM_TYPE } from '#framework/enums/items';

export interface OutfitOffer {
  readonly reward: string;
}

const itemOf = ({ reward }: OutfitOffer) => ItemUtils.design2itemList(reward)[0];

/** Ids of the clothes in a suit. Empty if the offer is a single piece or another item. */
export function suitPiecesOf(offer: OutfitOffer): readonly number[] {
  const item = itemOf(offer);
  if (item?.type !== eITEM_TYPE.suit) return [];
  return (
    ClothingSuitRefMgr.it.getClothingSuitRefById(DressUtil.getSuitIdByItemId(item.itemRefId))?.clothingRefIds ?? []
  );
}

/** Creates a function that checks whether the `exchanged` offers already contain the clothes of another offer. */
export function isOfferIncludedIn(exchanged: readonly OutfitOffer[]): (offer: OutfitOffer) => boolean {
  const single = new Set(exchanged.map((one) => itemOf(one)?.itemRefId));
  const inSuits = new Set(exchanged.flatMap(suitPiecesOf));
  return (offer) => {
    const pieces = suitPiecesOf(offer);
    return pieces.length > 0 ? pieces.every((piece) => single.has(piece)) : inSuits.has(itemOf(offer)?.itemRefId ?? 0);
  };
}

/** Creates a counter of exchanges by offer. An offer is used up if other exchanges included all its clothes. */
export function exchangeCounter(goods: readonly Goods[], count: PurchaseHandlers['count']): PurchaseHandlers['count'] {
  const came = goods.filter(isOfferIncludedIn(goods.filter(({ refId }) => count(refId) > 0)));
  return (refId) => came.find((one) => one.refId === refId)?.most ?? count(refId);
}
