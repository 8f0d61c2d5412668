import { iconArt } from '../icons';
import { blossom } from '../ornaments';
import { brass, outlineStroke, shadedCircle, shadedLine, shadedPath, shadedRect } from '../solids';
import { circle, drawEach, group, lighter, line } from '../svg';

/** Accessory of a pet: `neck` is drawn between body and head, `crown` on top of the head. */
export interface Wear {
  readonly neck?: (tint: string) => string;
  readonly crown?: (tint: string) => string;
}

const band = (tint: string): string => shadedLine('M-25 38Q0 54 25 38', tint, 6);
const bow = (tint: string): string =>
  shadedPath('M0 0Q-14 -14 -24 -8Q-28 2 -22 10Q-12 12 0 2Q12 12 22 10Q28 2 24 -8Q14 -14 0 0Z', tint, 20) +
  shadedCircle(0, 1, 5, lighter(tint, 0.3));

export const wear = {
  bell: { neck: (tint) => band(tint) + shadedCircle(0, 53, 8, brass) + line('M-6 54H6M0 56V60', '#a8601c', 2) },
  bow: { neck: (tint) => group(bow(tint), { y: 48 }) },
  scarf: {
    neck: (tint) =>
      shadedPath('M12 46L26 78L14 84L4 50Z', tint, 24) +
      shadedLine('M-28 38Q0 56 28 38', tint, 11) +
      line('M17 78L21 76M15 71L20 69', lighter(tint, 0.7), 3),
  },
  posy: {
    crown: (tint) =>
      drawEach([-26, -13, 0, 13, 26], (x, i) =>
        blossom(x, -37 + Math.abs(x) * 0.22, i === 2 ? 14 : 11, i % 2 ? '#fff6ee' : lighter(tint, 0.2)),
      ),
  },
  cape: {
    neck: (tint) =>
      shadedPath('M-27 34Q0 50 27 34L40 66Q20 58 0 60Q-20 58 -40 66Z', tint, 34) + shadedCircle(0, 47, 6, brass),
  },
  hat: {
    crown: (tint) =>
      group(
        shadedPath('M-16 -2V-26Q0 -32 16 -26V-2Z', tint, 30) +
          shadedRect(-25, -5, 50, 8, 4, tint) +
          line('M-16 -9H16', '#ffe9b0', 5),
        { x: 8, y: -35, turn: 12 },
      ),
  },
  pouch: { neck: (tint) => band('#c98a5a') + group(iconArt('bag', tint).body, { x: -13, y: 46, scale: 0.27 }) },
  pearls: {
    neck: () =>
      drawEach([-24, -16, -8, 0, 8, 16, 24], (x) =>
        circle(x, 49 - (x * x) / 62, 4.6, '#fffaf4', outlineStroke('#e9c9b8', 1.6)),
      ),
  },
} as const satisfies Record<string, Wear>;
