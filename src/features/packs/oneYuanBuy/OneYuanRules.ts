import type { RowOf } from '#data/ref/table';
import type { oneYuanBuyRef } from './tables';

/** What client and world agree on about packs from one yuan on. */

export type OneYuanPack = RowOf<typeof oneYuanBuyRef>;

export enum OneYuanState {
  open = 0,
  taken = 2,
}

export const isFree = ({ type }: OneYuanPack): boolean => type === 0;
