import type { RowOf } from '#data/ref/table';
import type { oneYuanBuyRef } from './tables';

/** Rules for one-yuan packs, shared by client and local server. */

export type OneYuanPack = RowOf<typeof oneYuanBuyRef>;

export enum OneYuanState {
  open = 0,
  taken = 2,
}

export const isFree = ({ type }: OneYuanPack): boolean => type === 0;
