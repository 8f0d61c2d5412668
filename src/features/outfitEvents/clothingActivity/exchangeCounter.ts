import { ItemUtils } from '#data/item/ItemUtils';
import type { Goods, PurchaseHandlers } from '#features/activities/activity/goodsRows';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eITEM_TYPE } from '#framework/enums/items';

export interface OutfitOffer {
  readonly reward: string;
}

const itemOf = ({ reward }: OutfitOffer) => ItemUtils.design2itemList(reward)[0];

/** Ids of the clothes in a suit. Empty if the offer isn't a suit. */
export function suitPiecesOf(offer: OutfitOffer): readonly number[] {
  const item = itemOf(offer);
  if (item?.type !== eITEM_TYPE.suit) return [];
  return (
    ClothingSuitRefMgr.it.getClothingSuitRefById(DressUtil.getSuitIdByItemId(item.itemRefId))?.clothingRefIds ?? []
  );
}

/**
 * Returns a function that checks whether an offer is included in those that the player has exchanged: a piece of an
 * exchanged suit, or a suit whose pieces were all exchanged one by one.
 */
export function isIncludedIn(exchanged: readonly OutfitOffer[]): (offer: OutfitOffer) => boolean {
  const single = new Set(exchanged.map((one) => itemOf(one)?.itemRefId));
  const inSuits = new Set(exchanged.flatMap(suitPiecesOf));
  return (offer) => {
    const pieces = suitPiecesOf(offer);
    return pieces.length > 0 ? pieces.every((piece) => single.has(piece)) : inSuits.has(itemOf(offer)?.itemRefId ?? 0);
  };
}

/**
 * Returns a function for the number of times that the player has exchanged an offer. Offers that were included in
 * others count as used up, so that they aren't offered again.
 */
export function exchangeCounter(goods: readonly Goods[], count: PurchaseHandlers['count']): PurchaseHandlers['count'] {
  const came = goods.filter(isIncludedIn(goods.filter(({ refId }) => count(refId) > 0)));
  return (refId) => came.find((one) => one.refId === refId)?.most ?? count(refId);
}
