import { type Art, drawMany, ellipse, group, withAlpha } from '../svg';
import type { FurnitureFinish } from './finish';
import { isoPoint } from './iso';
import { type WareName, wares } from './wares';

/** Material, colours and state of a piece of furniture, and the goods on it. */
export interface FurnitureOptions extends FurnitureFinish {
  readonly cloth: string;
  /** Level from 1 (plain) to 5 (finest). */
  readonly fineness: number;
  readonly goods: readonly WareName[];
  readonly busy: boolean;
}

export type DrawFurniture = (make: FurnitureOptions) => Art;

export const wareWithShadow = (
  name: WareName,
  tint: string,
  [x, y]: readonly [number, number],
  scale: number,
): string => group(ellipse(4, 0, 40, 12, withAlpha('#4a2740', 0.24)) + wares[name](tint), { x, y, scale });

/** Colour of the goods at index `i`: the shop's own colour, pink or blue. */
export const wareColour = (cloth: string, i: number): string => [cloth, '#f79bb4', '#7cb4ee'][i % 3]!;

/** Draws a row of `count` goods on furniture, spread over `rows` floor cells. `height` is in pixels. */
export const rowOfWares = (
  { goods, cloth }: FurnitureOptions,
  count: number,
  [column, rows, height]: readonly [number, number, number],
  scale: number,
): string =>
  drawMany(count, (i) =>
    wareWithShadow(
      goods[i % goods.length]!,
      wareColour(cloth, i),
      isoPoint(column, ((i + 0.5) * rows) / count, height - 3),
      scale,
    ),
  );
