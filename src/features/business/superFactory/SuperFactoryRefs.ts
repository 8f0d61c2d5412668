import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { findRaidTier } from './SuperFactoryRules';
import * as tables from './tables';

export type SuperFactoryRef = RowOf<typeof tables.superFactoryRef>;
export type SuperFactoryRewardRef = RowOf<typeof tables.superFactoryRewardRef>;
export type SuperFactoryPlunderRewardRef = RowOf<typeof tables.superFactoryPlunderRewardRef>;

/** Whether the production dialog describes a product's output as fixed (1) or as varying (all other values). */
export enum eSuperFactoryType {
  fixed = 1,
}

export const SuperFactoryRefMgr = refs(tables.superFactoryRef, { id: 'getSuperFactoryRefById', all: 'getAllRefs' });
export const SuperFactoryRewardRefMgr = refs(tables.superFactoryRewardRef, {
  id: 'getSuperFactoryRewardRefById',
  all: 'getAllRefs',
});

export class SuperFactoryPlunderRewardRefMgr extends refs(tables.superFactoryPlunderRewardRef, {
  id: 'getSuperFactoryPlunderRewardRefById',
  all: 'getAllRefs',
}) {
  static override get it(): SuperFactoryPlunderRewardRefMgr {
    return singleton(this);
  }

  /** Difficulty tier of a raid. `ratio` is the target's power in ten-thousandths of the player's power. */
  getSuperFactoryPlunder = (ratio: number): SuperFactoryPlunderRewardRef => findRaidTier(this.getAllRefs(), ratio)!;
}
