import { type IconName, iconArt } from '../icons';
import { blossom } from '../ornaments';
import { type Art, art, circle, clip, darker, group, lighter, path, rect, stroke, vertical } from '../svg';

const each = <T>(list: readonly T[], draw: (one: T, i: number) => string): string => list.map(draw).join('');
const GOLD = '#fbc85c';

/** All paper packets are one drawing: by their colour, and by what is printed on them. */
export interface Print {
  readonly colour: string;
  readonly motif: IconName;
}

const pattern = (y: number): string =>
  each([0, 1, 2, 3, 4, 5], (row) =>
    each([0, 1, 2, 3], (column) =>
      blossom(80 + column * 150 + (row % 2) * 70, y + row * 76, 20, '#ffffff20', '#ffffff20'),
    ),
  );

const paper = (height: number, { colour }: Print, inside: string): string =>
  rect(14, 20, 580, height - 24, 40, '#4a274050') +
  rect(8, 8, 584, height - 24, 40, vertical(lighter(colour, 0.16), darker(colour, 0.14)), stroke(GOLD, 6)) +
  clip(rect(11, 11, 578, height - 30, 37, '#000'), inside);

/** Its front, with a sheet for what is in it: 600 x 800. */
export const packetFront = (print: Print): Art =>
  art(
    600,
    800,
    paper(
      800,
      print,
      pattern(420) +
        path('M0 0H600V300Q300 440 0 300Z', vertical(lighter(print.colour, 0.36), print.colour), stroke(GOLD, 6)),
    ) +
      rect(64, 372, 472, 214, 30, vertical('#fffdf6', '#ffeeda'), stroke(GOLD, 4)) +
      each([36, 474], (x) => group(iconArt(print.motif).body, { x, y: 30, scale: 0.9 })),
  );

/** Opened, with room for all who had a share: 600 x 980. */
export const packetOpen = (print: Print): Art =>
  art(
    600,
    980,
    paper(
      980,
      print,
      pattern(380) + path('M0 0H600V330Q300 420 0 330Z', vertical('#fff3d6', '#ffd894'), stroke(GOLD, 6)),
    ) + each([40, 470], (x) => group(iconArt(print.motif).body, { x, y: 230, scale: 0.9 })),
  );

/** A round seal that says whom it is for: 110 x 110. */
export const packetSeal = (icon: IconName): Art =>
  art(
    110,
    110,
    circle(55, 58, 50, '#4a274040') +
      circle(55, 54, 50, vertical('#fffbe6', '#ffd37a'), stroke('#b9742e', 3)) +
      circle(55, 54, 41, 'none', stroke('#fff6d0', 3)) +
      group(iconArt(icon).body, { x: 25, y: 24, scale: 0.6 }),
  );
