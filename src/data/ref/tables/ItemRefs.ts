import { readReward } from '#data/item/rewardText';
import { single } from '#framework/single';
import { Dictionary, set2Arr } from '#framework/util/Dictionary';
import { refMgr } from '../refMgr';
import type { RowOf } from '../table';
import { itemComposeRef, itemRef, itemRewardRef, itemTypeRef, rewardGroupRef } from './tables';

export type ItemRef = RowOf<typeof itemRef>;
export type ItemComposeRef = RowOf<typeof itemComposeRef>;
export type RewardGroupRef = RowOf<typeof rewardGroupRef>;

export class ItemRefMgr extends refMgr(itemRef, 'getItemRef', 'getItemRefsAll') {
  static get it(): ItemRefMgr {
    return single(this);
  }

  private readonly byType = Dictionary.create<ItemRef[]>();

  constructor() {
    super();
    for (const row of this.getItemRefsAll()) set2Arr(this.byType, row.type, row);
  }

  getItemRefs(type: number): readonly ItemRef[] | null {
    return this.byType.get(type);
  }
}

export class ItemTypeRefMgr extends refMgr(itemTypeRef, 'getItemTypeRefById', 'getItemTypeRefList') {
  static get it(): ItemTypeRefMgr {
    return single(this);
  }
}

export class ItemComposeRefMgr extends refMgr(itemComposeRef, 'getItemComposeRefById', 'getItemComposeRef') {
  static get it(): ItemComposeRefMgr {
    return single(this);
  }

  /** The fewest of an item that a recipe asks for as its first ingredient. */
  readonly composeCountByItemRefId = Dictionary.create<number>();

  constructor() {
    super();
    for (const { consumeGoods } of this.getItemComposeRef()) {
      const [first] = readReward(consumeGoods);
      if (!first) continue;
      const known = this.composeCountByItemRefId.get(first.id) || first.count;
      this.composeCountByItemRefId.set(first.id, Math.min(known, first.count));
    }
  }

  /** The recipes that the bag offers. */
  getItemComposeRefByShow(): ItemComposeRef[] {
    return this.getItemComposeRef().filter((row) => row.show !== 0);
  }
}

export class RewardGroupRefMgr extends refMgr(rewardGroupRef, 'getRewardGroupRefById', 'getRewardGroupRefList') {
  static get it(): RewardGroupRefMgr {
    return single(this);
  }
}

export class ItemRewardRefMgr extends refMgr(itemRewardRef, 'getItemRewardRefById', 'getItemRewardRefList') {
  static get it(): ItemRewardRefMgr {
    return single(this);
  }
}

/** Minutes of income that a money card brings. */
export const ItemConstant = { ITEM_RATIO_200011: 1, ITEM_RATIO_200012: 60 } as const;
