import type { Dye } from '../dyes';
import { blossom } from '../ornaments';
import { brass, shadedCircle, shadedPath } from '../solids';
import { drawMany, group, lighter, line, mirrorPair } from '../svg';

/** Draws the decoration around a guild's emblem, 160 wide and centred on 0, 0. */
type Wreath = (dye: Dye) => string;

/** Repeats a drawing along an arc at both sides, from the bottom up. */
const around = (draw: (index: number) => string): string =>
  mirrorPair(
    drawMany(6, (i) => {
      const angle = ((150 - i * 24) * Math.PI) / 180 - Math.PI / 2;
      return group(draw(i), { x: Math.cos(angle) * 58, y: Math.sin(angle) * 58 + 2, turn: 150 - i * 24 - 60 });
    }),
  );

const laurel: Wreath = () =>
  around((i) => shadedPath('M0 12Q-10 2 0 -15Q10 2 0 12Z', i % 2 ? '#f0b04a' : '#fbcf6c', 16));

const ribbon: Wreath = ({ accent }) =>
  mirrorPair(shadedPath('M10 34L72 26L62 44L74 62L16 58Z', lighter(accent, 0.1), 30)) +
  shadedPath('M-52 36Q0 58 52 36V60Q0 82 -52 60Z', accent, 34) +
  line('M-46 44Q0 64 46 44', lighter(accent, 0.6), 2);

const wings: Wreath = ({ trim }) =>
  mirrorPair(
    [0, 1, 2]
      .map((i) =>
        group(shadedPath('M0 0Q22 -30 52 -30Q46 -8 6 12Z', lighter(trim, 0.5), 26), {
          x: 26,
          y: 6 + i * 11,
          turn: i * 17,
          scale: 1 - i * 0.14,
        }),
      )
      .reverse()
      .join(''),
  );

const blossoms: Wreath = ({ main }) =>
  mirrorPair(
    line('M8 62Q50 56 60 8', '#8a5a4c', 4) +
      shadedPath('M54 30Q72 26 74 10Q56 10 54 30ZM30 56Q46 64 58 52Q42 42 30 56Z', '#7cc48f', 14) +
      blossom(58, 14, 13, lighter(main, 0.35)) +
      blossom(53, 40, 16, '#fff1ee', '#ffc34d') +
      blossom(30, 57, 13, lighter(main, 0.2)),
  );

const swords: Wreath = () =>
  mirrorPair(
    group(
      shadedPath('M0 -84L7 -72V40H-7V-72Z', '#c3cde2', 16) +
        shadedPath('M-18 38H18V47H-18Z', brass, 10) +
        shadedPath('M-4 47H4V66H-4Z', '#b5705a', 8) +
        shadedCircle(0, 68, 6, brass),
      { turn: 42 },
    ),
  );

/** Decorations around a guild's emblem, such as a laurel wreath, wings or crossed swords. */
export const emblemWreaths = { laurel, ribbon, wings, blossoms, swords } as const;
