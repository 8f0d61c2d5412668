import type { Arms } from '../body';
import type { ChosenParts } from '../family';
import type { LayerDrawings } from '../figure';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  mirrorPair,
  path,
  verticalGradient,
  withAlpha,
} from '../svg';
import type { Cloth } from '../wardrobe';
import { garmentOrnaments } from './bodices';
import { drawCloth, seamStroke } from './cloth';
import { fur, sleeves } from './sleeves';

/** Sleeve of a coat, wide enough to cover the widest sleeve worn below it. */
const roomy = {
  sleeve: { ease: (way: number) => 10 + Math.sin(way ** 0.75 * Math.PI) * 9, end: 'edge' },
  reach: 0.92,
} as const;

/** Lengths of coats: position (y) and half width of the hem. */
const lengths = { short: [262, 66], hip: [312, 84], knee: [450, 132], long: [560, 118] } as const;

const buttons = (x: number, from: number, to: number, tint: string): string =>
  drawMany(Math.round((to - from) / 26), (i) => circle(x, from + i * 26, 4.4, tint, seamStroke(tint, 1.2)));

const collars = {
  lapels: ({ dyes: [main, , trim] }) =>
    path(
      'M24 86L48 99L62 128L46 136L53 147L11 204Q22 140 24 86Z',
      verticalGradient(lighter(main, 0.42), lighter(main, 0.14)),
      seamStroke(main),
    ) + line('M60 128L46 136L53 147L12 202', trim, 2.6),
  stand: ({ dyes: [main, , trim] }) =>
    path('M13 68Q22 74 24 84L46 100L12 124Q18 96 13 68Z', lighter(main, 0.24), seamStroke(main)) +
    line('M14 70Q22 76 24 86L44 100', trim, 3.4),
  shawl: ({ dyes: [, second] }) =>
    path(
      'M22 84Q54 92 74 116Q48 150 13 214Q28 140 22 84Z',
      verticalGradient(lighter(second, 0.4), second),
      seamStroke(second),
    ),
} as const satisfies Record<string, (cloth: Cloth) => string>;

type Make = (cloth: Cloth, end: readonly [y: number, half: number], collar: string, arms: Arms) => LayerDrawings;

const open: Make = (cloth, [end, half], collar, arms) => {
  const [, , trim, accent] = cloth.dyes;
  const inner = end > 400 ? half * 0.34 : 16;
  const front = `M24 86C46 94 66 98 76 114C68 142 62 160 61 178C53 196 50 208 50 220C56 246 ${half * 0.86} ${Math.min(280, end - 24)} ${half} ${end}Q${(half + inner) / 2} ${end + 12} ${inner} ${end + 5}C12 262 8 226 11 200C20 150 28 116 24 86Z`;
  const hem = line(`M${half} ${end}Q${(half + inner) / 2} ${end + 12} ${inner} ${end + 5}`, trim, 9);
  const fold = line(`M48 132Q38 214 ${half * 0.7} ${end}`, withAlpha(darker(cloth.dyes[0], 0.5), 0.3), 3);
  const side =
    drawCloth(front, cloth, { on: fold + hem }) +
    collar +
    line('M30 236L54 229', darker(cloth.dyes[0], 0.4), 3) +
    buttons(18, 222, Math.min(end, 300), accent);
  return { coat: mirrorPair(side), sleeves: sleeves(roomy, cloth, arms) };
};

const cuts = {
  open,
  /** Open coat without sleeves. */
  sleeveless: (...one) => ({ coat: open(...one).coat }),
  /** Tailcoat: short in front, with two long points at the sides. */
  swallow: (cloth, end, collar, arms) => {
    const tail = 'M30 206L56 216Q92 300 104 470Q66 420 46 330Q34 262 30 206Z';
    const edge = line('M104 470Q66 420 46 330Q34 262 30 206', cloth.dyes[2], 6);
    const jacket = open(cloth, end, collar, arms);
    return { ...jacket, coat: mirrorPair(drawCloth(tail, cloth, { on: edge })) + jacket.coat };
  },
  waistcoat: (cloth, [end], collar) => {
    const [main, , , accent] = cloth.dyes;
    const front = `M40 98C52 120 60 136 60 152C58 172 48 196 47 214L54 ${Math.min(end, 262)}L8 ${Math.min(end, 262) + 14}L-2 ${Math.min(end, 262) - 4}V190Z`;
    return {
      coat:
        mirrorPair(
          drawCloth(front, cloth) +
            (collar && path('M40 98L54 122L0 190L26 128Z', lighter(main, 0.2), seamStroke(main))),
        ) +
        line(`M0 190V${Math.min(end, 262)}`, darker(main, 0.45), 2) +
        buttons(7, 204, 266, accent) +
        line('M-48 226L-26 230', darker(main, 0.4), 3) +
        line('M-30 234Q-14 252 5 232', accent, 2.2),
    };
  },
  /** Cape that hangs from the shoulders over both arms. */
  cape: (cloth, [end, half]) => {
    const [, second, trim] = cloth.dyes;
    const low = (end > 400 ? end : Math.min(end, 330)) - 40;
    const wide = Math.max(half, 122);
    const side = `M20 82C62 88 96 104 108 150Q${wide + 8} ${low - 60} ${wide + 12} ${low}Q${wide * 0.6} ${low + 34} 30 ${low - 30}Q14 150 6 116Z`;
    const one = drawCloth(side, cloth, {
      on:
        line(`M${wide + 18} ${low - 2}Q${wide * 0.6} ${low + 32} 24 ${low - 32}L6 116`, trim, 11) +
        drawEach([50, 74, 96], (x) =>
          line(`M${x * 0.5 + 12} 104Q${x} 160 ${x * 1.04} ${low + 20}`, darker(second, 0.1), 2),
        ),
    });
    return { coat: mirrorPair(one) + group(garmentOrnaments[cloth.ornament](cloth), { y: 112, scale: 0.8 }) };
  },
  /** Padded jacket with knotted fastenings and fur edges. */
  quilted: (cloth, [end, half], _, arms) => {
    const [main, , trim, accent] = cloth.dyes;
    const front = `M0 100L24 86C46 94 66 98 76 114C68 142 62 160 61 178C55 198 54 210 57 222L${half} ${end}Q${half / 2} ${end + 14} 0 ${end + 12}Z`;
    const quilts = [130, 164, 198, 232].map((y) =>
      line(`M0 ${y + 8}Q40 ${y + 6} 84 ${y - 8}`, withAlpha(darker(main, 0.5), 0.32), 2.6),
    );
    const hem = [0, 0.2, 0.4, 0.6, 0.8, 1].map((way) => [way * half, end + 11 - way ** 2 * 10] as const);
    const collar = [
      [16, 78],
      [28, 88],
      [31, 102],
      [22, 115],
      [9, 124],
    ] as const;
    const knots = [142, 174, 206].map(
      (y) => line(`M-15 ${y}H15`, accent, 5) + circle(0, y, 6, accent, seamStroke(accent, 1.4)),
    );
    return {
      coat:
        mirrorPair(drawCloth(front, cloth, { on: quilts.join('') }) + fur([...hem, ...collar], 10.5, trim)) +
        knots.join(''),
      sleeves: sleeves({ ...roomy, sleeve: { ease: roomy.sleeve.ease, end: 'fur' } }, cloth, arms),
    };
  },
  /** Scale armour for the chest, with plates on the shoulders. */
  armour: (cloth, [end]) => {
    const [main, second, trim, accent] = cloth.dyes;
    const front = `M0 100L44 96C62 112 64 140 60 156C56 178 48 196 48 214L56 ${end}H0Z`;
    const scales = drawMany(9, (row) =>
      drawMany(6, (i) =>
        circle(i * 13 + (row % 2) * 6, 100 + row * 19, 9.4, row % 2 ? main : second, seamStroke(trim, 1.6)),
      ),
    );
    const one =
      drawCloth(front, cloth, { on: scales + line(front, trim, 9) }) +
      path(
        'M40 92Q78 88 88 122Q74 146 52 132Q38 116 40 92Z',
        verticalGradient(lighter(trim, 0.4), trim),
        seamStroke(trim),
      ) +
      circle(64, 114, 9, accent, seamStroke(accent, 1.4));
    return {
      coat:
        mirrorPair(one) + circle(0, 160, 17, trim, seamStroke(trim)) + circle(0, 160, 10, accent, seamStroke(accent)),
    };
  },
  /** Cape made of several rows of feathers. */
  plumage: (cloth, [end]) => {
    const [main, second, trim, accent] = cloth.dyes;
    const row = (at: number, count: number, radius: number, long: number, tint: string): string =>
      drawMany(count, (i) => {
        const turn = ((i / (count - 1)) * 2 - 1) * at;
        const way = (turn * Math.PI) / 180;
        const feather = path(
          `M0 -8Q-17 ${long * 0.5} -10 ${long}Q0 ${long + 14} 10 ${long}Q17 ${long * 0.5} 0 -8Z`,
          verticalGradient(tint, lighter(tint, 0.5)),
          seamStroke(tint, 1.5),
        );
        return group(feather + line(`M0 0V${long - 4}`, withAlpha(trim, 0.9), 1.8), {
          x: Math.sin(way) * radius,
          y: 92 + (1 - Math.cos(way)) * radius * 0.42,
          turn: -turn * 0.5,
        });
      });
    const long = end * 0.44;
    return {
      coat:
        row(80, 15, 94, long, main) +
        row(76, 13, 82, long * 0.72, second) +
        row(72, 11, 66, long * 0.44, trim) +
        line('M-60 106Q0 134 60 106', accent, 9) +
        group(garmentOrnaments[cloth.ornament](cloth), { y: 122, scale: 0.9 }),
    };
  },
} as const satisfies Record<string, Make>;

export const coatParts = { cut: cuts, length: lengths, collar: collars } as const;

export const coat = (
  { cut: make, length, collar }: ChosenParts<typeof coatParts>,
  cloth: Cloth,
  arms: Arms,
): LayerDrawings => make(cloth, length, collar(cloth), arms);
