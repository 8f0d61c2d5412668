import { type IconName, iconArt } from '../icons';
import { group } from '../svg';

/** An icon as the sign on a thing, around x, y. */
export const sign = (name: IconName, x: number, y: number, size: number, tint?: string): string =>
  group(iconArt(name, tint).body, { x: x - size / 2, y: y - size / 2, scale: size / 100 });
