import { parseRewards } from '#data/item/rewardText';
import { singleton } from '#framework/singleton';
import { Dictionary } from '#framework/util/Dictionary';
import { refs } from '../refs';
import type { RowOf } from '../table';
import { itemComposeRef, itemRef, itemRewardRef, itemTypeRef, rewardGroupRef } from './tables';

export type ItemRef = RowOf<typeof itemRef>;
export type ItemComposeRef = RowOf<typeof itemComposeRef>;
export type RewardGroupRef = RowOf<typeof rewardGroupRef>;

export const ItemRefMgr = refs(itemRef, { id: 'getItemRef', all: 'getItemRefsAll', by: { getItemRefs: 'type' } });

export const ItemTypeRefMgr = refs(itemTypeRef, { id: 'getItemTypeRefById', all: 'getItemTypeRefList' });

export class ItemComposeRefMgr extends refs(itemComposeRef, { id: 'getItemComposeRefById', all: 'getItemComposeRef' }) {
  static override get it(): ItemComposeRefMgr {
    return singleton(this);
  }

  /**
   * Smallest amount of an item that any recipe needs, by item id. Only the first ingredient of each recipe is
   * considered.
   */
  readonly composeCountByItemRefId = Dictionary.create<number>();

  constructor() {
    super();
    for (const { consumeGoods } of this.getItemComposeRef()) {
      const [first] = parseRewards(consumeGoods);
      if (!first) continue;
      const known = this.composeCountByItemRefId.get(first.id) || first.count;
      this.composeCountByItemRefId.set(first.id, Math.min(known, first.count));
    }
  }

  /** Recipes that are shown in the bag. */
  getItemComposeRefByShow(): ItemComposeRef[] {
    return this.getItemComposeRef().filter((row) => row.show !== 0);
  }
}

export const RewardGroupRefMgr = refs(rewardGroupRef, { id: 'getRewardGroupRefById', all: 'getRewardGroupRefList' });

export const ItemRewardRefMgr = refs(itemRewardRef, { id: 'getItemRewardRefById', all: 'getItemRewardRefList' });

/** Minutes of shop income that a money card gives the player. Each key ends with the card's item id. */
export const ItemConstant = { ITEM_RATIO_200011: 1, ITEM_RATIO_200012: 60 } as const;
