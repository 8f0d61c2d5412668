import { shadedRect, wood } from '../solids';
import { type Art, art, group, path } from '../svg';

const ROOM = 54;
const ROLLS = [8, 78];

/** Draws the blueprint of an item, which a workshop needs to make the item. */
export function plan({ width, height, body }: Art): Art {
  const scale = ROOM / Math.max(width, height);
  return art(
    100,
    100,
    shadedRect(12, 14, 76, 70, 4, '#86bce6') +
      path('M22 30H78M22 46H78M22 62H78M34 20V78M50 20V78M66 20V78', 'none', 'stroke="#ffffff70" stroke-width="1.8"') +
      group(body, { x: 50 - (width * scale) / 2, y: 50 - (height * scale) / 2, scale }) +
      ROLLS.map((y) => shadedRect(2, y + 2, 96, 10, 4, wood) + shadedRect(8, y, 84, 14, 6, '#fff0d2')).join(''),
  );
}
