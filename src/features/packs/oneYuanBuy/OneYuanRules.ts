import type { RowOf } from '#data/ref/table';
import type { oneYuanBuyRef } from './tables';

/** Cheap pack that each player can buy once, as defined in the design table. */
export type OneYuanPack = RowOf<typeof oneYuanBuyRef>;

export enum OneYuanState {
  open = 0,
  taken = 2,
}

export const isFree = ({ type }: OneYuanPack): boolean => type === 0;
