import { type IconName, iconArt } from '../icons';
import { group } from '../svg';

/** Draws an icon as the symbol on an item: `size` wide, centred at `x`, `y`. */
export const sign = (name: IconName, x: number, y: number, size: number, tint?: string): string =>
  group(iconArt(name, tint).body, { x: x - size / 2, y: y - size / 2, scale: size / 100 });
