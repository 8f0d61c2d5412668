import type { Dye } from '../dyes';
import { awningCloth, blossom } from '../ornaments';
import { outlineStroke, shadedCircle, shadedEllipse, shadedPath, shadedRect } from '../solids';
import { circle, drawEach, drawMany, group, lighter, line, path, rect } from '../svg';

/**
 * Draws the roof of a vehicle. `half` is half the width of the vehicle's body. The roof stands on y 0, centred at x 0.
 */
type Roof = (half: number, dye: Dye) => string;

const finial = (y: number): string => shadedRect(-2.5, y, 5, 12, 2, '#f0b060') + shadedCircle(0, y, 5.5, '#ffd98c');

/** Small lantern that hangs below `x`, `y`. */
export const lantern = (x: number, y: number): string =>
  line(`M${x} ${y - 6}V${y}`, '#a5603c', 1.8) +
  shadedEllipse(x, y + 5, 6, 6, '#f2605a') +
  line(`M${x} ${y + 11}V${y + 16}`, '#f0b060', 1.8);

const striped: Roof = (half, { main }) =>
  group(awningCloth(half * 2 + 16, 17, 9, main, '#fff6e8'), { x: -half - 8, y: -8 }) +
  shadedPath(`M${-half - 8} -7Q${-half} -26 0 -26Q${half} -26 ${half + 8} -7Z`, lighter(main, 0.2), 30) +
  finial(-34);

const eaves: Roof = (half, { accent }) =>
  shadedPath(
    `M${-half - 22} -12Q${-half - 2} -8 ${-half * 0.5} -30H${half * 0.5}Q${half + 2} -8 ${half + 22} -12Q${half + 14} 5 ${half} 5H${-half}Q${-half - 14} 5 ${-half - 22} -12Z`,
    accent,
    40,
  ) +
  drawEach(
    Array.from({ length: 7 }, (_, i) => i - 3),
    (i) => line(`M${i * half * 0.14} -27L${i * half * 0.3} 2`, lighter(accent, 0.4), 1.6),
  ) +
  shadedRect(-half * 0.5 - 4, -34, half + 8, 7, 3, '#ffd98c') +
  finial(-42);

const pagoda: Roof = (half, dye) => eaves(half, dye) + lantern(-half - 15, 0) + lantern(half + 15, 0);

const dome: Roof = (half, { main, trim }) =>
  shadedPath(`M${-half + 4} 0Q${-half + 2} -34 0 -38Q${half - 2} -34 ${half - 4} 0Z`, main, 40) +
  line(`M${-half * 0.45} -3Q${-half * 0.4} -28 -4 -36M${half * 0.45} -3Q${half * 0.4} -28 4 -36`, trim, 2.4) +
  shadedRect(-half - 3, -4, half * 2 + 6, 8, 4, trim) +
  shadedCircle(0, -42, 6.5, '#8fd3f6');

const parasol: Roof = (half, { accent }) => {
  const reach = half + 14;
  const scallops = drawMany(6, (i) => {
    const x = reach - ((i + 1) * reach) / 3;
    return `Q${x + reach / 6} 2 ${x} -8`;
  });
  return (
    shadedRect(-2.5, -12, 5, 18, 2, '#c98a5a') +
    shadedPath(
      `M${-reach} -8Q${-half * 0.7} -40 0 -42Q${half * 0.7} -40 ${reach} -8${scallops}Z`,
      lighter(accent, 0.2),
      44,
    ) +
    line(`M0 -41L${-reach / 3} -9M0 -41L${reach / 3} -9`, lighter(accent, 0.65), 2) +
    drawEach([-0.66, 0, 0.66], (at) => blossom(at * half, -17 + Math.abs(at) * 4, 8, '#fff3ea')) +
    shadedCircle(0, -44, 4.5, '#ffd98c')
  );
};

const garden: Roof = (half, { main }) =>
  drawMany(7, (i) => circle((i - 3) * half * 0.3, -10 - (3 - Math.abs(i - 3)) * 4, 13, i % 2 ? '#7dc383' : '#93d08f')) +
  shadedRect(-half - 5, -6, half * 2 + 10, 10, 5, '#c98a5a') +
  drawMany(8, (i) =>
    blossom((i - 3.5) * half * 0.26, -12 - ((i * 5) % 4) * 5, 8 + (i % 3) * 2, i % 3 ? lighter(main, 0.35) : '#fffaf2'),
  );

const luggage: Roof = (half, { main, accent }) =>
  shadedRect(-half * 0.72, -24, half * 0.7, 20, 4, '#c98a5a') +
  line(`M${-half * 0.54} -23V-5M${-half * 0.2} -23V-5`, '#ffe3b0', 2.6) +
  shadedRect(half * 0.06, -19, half * 0.6, 15, 4, accent) +
  shadedRect(half * 0.12, -33, half * 0.46, 14, 5, lighter(main, 0.4)) +
  line(`M${half * 0.35} -32V-20`, accent, 3) +
  path(`M${half * 0.35} -34q-8 -9 -10 -2q2 5 10 2q8 3 10 -2q-2 -7 -10 2Z`, accent) +
  shadedRect(-half - 5, -5, half * 2 + 10, 9, 4.5, main) +
  rect(-half - 1, -3, half * 2 + 2, 2, 1, '#ffffff90', outlineStroke('#ffffff', 0));

const bare: Roof = () => '';

/** Woven reed cover of a boat. */
const reed: Roof = (half) =>
  shadedPath(`M${-half} 0Q${-half + 4} -38 0 -40Q${half - 4} -38 ${half} 0Z`, '#8f7a66', 40) +
  drawEach([-0.7, -0.35, 0, 0.35, 0.7], (at) =>
    line(`M${at * half} -2Q${at * half * 0.94} -22 ${at * half * 0.8} -34`, '#c9b394', 2),
  ) +
  line(`M${-half + 4} -14Q0 -26 ${half - 4} -14`, '#c9b394', 2) +
  lantern(half + 8, -8);

export const vehicleRoofs = { striped, pagoda, dome, parasol, garden, luggage, bare, reed, eaves } as const;
