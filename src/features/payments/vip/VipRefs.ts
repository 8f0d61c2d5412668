import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import * as tables from './tables';
import { unlockedFeatureIds } from './VipRules';

export type VipLevelRef = RowOf<typeof tables.vipLevelRef>;
export type VipLimitGiftRef = RowOf<typeof tables.vipLimitGiftRef>;
export type VipModuleChallengeCountRef = RowOf<typeof tables.vipModuleChallengeCountRef>;

const ChargeGifts = refs(tables.vipLimitGiftRef, { id: 'get', all: 'all' });

export class VipLevelRefMgr extends refs(tables.vipLevelRef, { id: 'getVipLevelRefById', all: 'getAllRefs' }) {
  static override get it(): VipLevelRefMgr {
    return singleton(this);
  }

  getVipLimitGiftRef = (level: number): VipLimitGiftRef | null => ChargeGifts.it.get(level);
  getVipLimitGiftRefs = (): VipLimitGiftRef[] => ChargeGifts.it.all();
  getVipLimitGiftSize = (): number => ChargeGifts.it.all().length;

  /** Lowest VIP level that unlocks a game feature; 0 = none. */
  getFuncUnlockVip(fnId: number): number {
    return this.getAllRefs().find((row) => unlockedFeatureIds(row).includes(fnId))?.refId ?? 0;
  }
}

export const VipModuleChallengeCountRefMgr = refs(tables.vipModuleChallengeCountRef, {
  id: 'rowOf',
  all: 'getAllRefs',
});
/** Limits for an item that is restored over time, at a VIP level. Null for all other items. */
export const vipItemLimits = (vipLevel: number, itemId: number): VipModuleChallengeCountRef | null =>
  VipModuleChallengeCountRefMgr.it.rowOf(`${vipLevel}_${itemId}`);
