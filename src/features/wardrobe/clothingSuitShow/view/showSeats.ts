import type { CmdClothingSuitShowSeatInfo } from '#protocol/net';
import type { SuitShowTheme } from '../SuitShowRules';
import type { ClothingSuitShowSeatItem } from './item/ClothingSuitShowSeatItem';

interface Stage {
  readonly v1: ClothingSuitShowSeatItem;
  readonly v2: ClothingSuitShowSeatItem;
  readonly v3: ClothingSuitShowSeatItem;
}

const latest = new WeakMap<Stage, symbol>();

/** Shows the suits on a view's display stands one by one. A later call for the view cancels the earlier one. */
export async function showSeats(
  stage: Stage,
  theme: SuitShowTheme,
  seatOf: (seat: number) => CmdClothingSuitShowSeatInfo,
  isHers = true,
): Promise<void> {
  const mine = Symbol();
  latest.set(stage, mine);
  for (const [i, cell] of [stage.v1, stage.v2, stage.v3].entries()) {
    await cell.show(theme, seatOf(i + 1), isHers);
    if (cell.destroyed || latest.get(stage) !== mine) return;
  }
}
