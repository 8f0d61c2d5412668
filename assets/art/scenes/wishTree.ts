import { blossom } from '../ornaments';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  glow,
  group,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { hills, PETAL_SHAPE, sceneHeight } from './nature';

const WIDTH = 750;
/** Centre of the pond. */
const POND = { x: 375, y: 1014 } as const;

interface Tree {
  readonly bark: string;
  readonly leaves: readonly [string, ...string[]];
  readonly light: string;
}

interface Hour extends Tree {
  readonly sky: readonly string[];
  readonly far: string;
  readonly near: string;
  readonly grass: string;
  readonly water: readonly string[];
  readonly stone: string;
  /** Colour of the sun or moon, and of its reflection in the pond. */
  readonly orb: string;
}

const hours = {
  day: {
    sky: ['#ffc879', '#ffe3a6@40', '#fff3d6'],
    far: '#f0c48a',
    near: '#d9b06a',
    grass: '#bccb6e',
    bark: '#9a6446',
    leaves: ['#f7b53c', '#ffd066', '#ffe59a', '#f2953c'],
    water: ['#ffdf9a', '#7fcfcb@45', '#4fa5b4'],
    stone: '#e9cfa8',
    light: '#fff2b8',
    orb: '#fff6d6',
  },
  night: {
    sky: ['#2e2f66', '#5a5ea8@48', '#a9a4dc'],
    far: '#5b609c',
    near: '#474c86',
    grass: '#4a5c88',
    bark: '#6a5a7c',
    leaves: ['#a9b8ea', '#cdd8f8', '#eef2ff', '#8a98d8'],
    water: ['#cdd6fa', '#5f74c0@45', '#3a4488'],
    stone: '#a9a9cc',
    light: '#e4ecff',
    orb: '#fdfbee',
  },
} as const satisfies Record<string, Hour>;

const TRUNK =
  'M232 946Q316 900 322 800Q322 700 262 612L300 592Q338 646 362 664Q368 600 346 520L392 512Q396 600 408 660Q440 640 478 576L514 600Q448 700 436 800Q440 900 530 946Q460 936 440 950Q410 934 376 954Q340 934 312 950Q280 938 232 946Z';

const crowns: readonly (readonly [x: number, y: number, r: number])[] = [
  [375, 420, 150],
  [214, 486, 138],
  [540, 484, 140],
  [110, 590, 104],
  [642, 592, 106],
  [300, 560, 118],
  [456, 562, 120],
  [190, 640, 84],
  [566, 644, 86],
];

/** Red wish ribbons that hang in the crown of `oldTree`. */
export function wishRibbons(): string {
  const { between, pick } = seededRandom('ribbons of the wish tree');
  return drawMany(54, () => {
    const x = between(40, 710);
    // Keep the ribbons inside the crown, which is highest in its middle.
    const y = between(430 + Math.abs(x - 375) * 0.4, 690);
    const long = between(64, 150) * (1 - Math.abs(x - 375) / 900);
    const tint = pick(['#e0363f', '#f2505a', '#c42a3c']);
    return (
      path(
        `M${x - 5} ${y}q${between(-12, 12)} ${long / 2} ${between(-6, 6)} ${long}l6 -8l6 8q${between(-8, 8)} ${-long / 2} -2 ${-long}Z`,
        verticalGradient(lighter(tint, 0.24), tint),
      ) + circle(x, y, 5, '#ffd674')
    );
  });
}

function crown({ leaves, light }: Tree): string {
  const { between, pick } = seededRandom('leaves of the wish tree');
  return (
    drawEach(crowns, ([x, y, r]) => circle(x, y + 12, r, darker(leaves[3]!, 0.25))) +
    drawEach(crowns, ([x, y, r], i) =>
      circle(x, y, r, verticalGradient(leaves[1 + (i % 2)]!, leaves[i % 2 ? 3 : 0]!)),
    ) +
    drawEach(crowns, ([x, y, r]) => circle(x - r * 0.24, y - r * 0.3, r * 0.56, withAlpha(light, 0.3))) +
    drawEach(crowns, ([cx, cy, r]) =>
      drawMany(Math.round(r / 3), () => {
        const [turn, reach] = [between(0, Math.PI * 2), Math.sqrt(between(0, 1.06)) * r];
        return group(path(PETAL_SHAPE, pick(leaves)), {
          x: cx + Math.cos(turn) * reach,
          y: cy + Math.sin(turn) * reach,
          turn: between(0, 360),
          scale: between(1.1, 2.2),
        });
      }),
    )
  );
}

/** Old tree in a drawing 750 wide. Its foot is at y 950, the top of its crown at y 270. */
export const oldTree = (look: Tree): string =>
  path(TRUNK, verticalGradient(lighter(look.bark, 0.2), darker(look.bark, 0.2)), stroke(darker(look.bark, 0.5), 3)) +
  line('M350 700Q352 820 318 922M404 700Q398 820 430 926M378 690Q374 800 378 930', darker(look.bark, 0.35), 5) +
  crown(look);

function pond({ leaves, light, orb, stone, water }: Hour): string {
  const { between, pick } = seededRandom('pond of the wish tree');
  const { x, y } = POND;
  const edge = `M${x - 304} ${y}a304 104 0 1 0 608 0a304 104 0 1 0 -608 0Z`;
  return (
    ellipse(x, y + 20, 348, 132, darker(stone, 0.4)) +
    drawMany(30, (i) => {
      const turn = (i / 30) * Math.PI * 2;
      return ellipse(
        x + Math.cos(turn) * 326,
        y + Math.sin(turn) * 118 + 4,
        between(32, 42),
        between(19, 25),
        verticalGradient(lighter(stone, 0.5), darker(stone, 0.12)),
        stroke(darker(stone, 0.42), 2.5),
      );
    }) +
    path(edge, verticalGradient(...water)) +
    clip(
      path(edge, '#000'),
      ellipse(x, y - 74, 190, 60, withAlpha(leaves[0]!, 0.4)) +
        ellipse(x + 96, y - 14, 64, 22, withAlpha(orb, 0.85)) +
        drawEach([0.34, 0.6, 0.86], (way) =>
          ellipse(x, y + 6, 304 * way, 104 * way, 'none', stroke(withAlpha(light, 0.55), 3)),
        ) +
        drawMany(16, () =>
          line(`M${between(100, 600)} ${between(930, 1100)}h${between(24, 80)}`, withAlpha('#ffffff', 0.5), 3),
        ) +
        drawMany(22, () =>
          group(path(PETAL_SHAPE, pick(leaves)), {
            x: between(110, 640),
            y: between(930, 1096),
            turn: between(0, 360),
            scale: between(1, 1.8),
          }),
        ),
    ) +
    path(edge, 'none', stroke(withAlpha(light, 0.8), 4))
  );
}

/** Backdrop of the wish tree: an old tree with red ribbons over a round pond, by day or by night. */
export function wishTreeScene(hour: keyof typeof hours): Art {
  const look: Hour = hours[hour];
  const { between, pick } = seededRandom(`air of the wish tree ${hour}`);
  const isNight = hour === 'night';
  return art(
    WIDTH,
    sceneHeight,
    rect(0, 0, WIDTH, sceneHeight, 0, verticalGradient(...look.sky)) +
      (isNight ? drawMany(70, () => circle(between(0, 750), between(0, 700), between(1.4, 3.6), '#fffbe6')) : '') +
      circle(600, 330, 250, glow(withAlpha(look.orb, 0.75), withAlpha(look.orb, 0))) +
      circle(600, 330, 66, radialGradient(look.orb, lighter(look.light, 0.2))) +
      hills(WIDTH, 780, 150, look.far, 'wishes far') +
      hills(WIDTH, 860, 90, look.near, 'wishes near') +
      path(`M0 868Q375 826 750 868V${sceneHeight}H0Z`, verticalGradient(lighter(look.grass, 0.3), look.grass)) +
      ellipse(375, 946, 300, 34, withAlpha('#4a2740', 0.25)) +
      oldTree(look) +
      wishRibbons() +
      line('M318 806Q378 836 438 806', '#c42a3c', 17) +
      line('M318 802Q378 832 438 802', '#f2505a', 8) +
      blossom(378, 826, 20, '#ffd674', '#e0363f') +
      pond(look) +
      drawMany(isNight ? 40 : 26, () => {
        const [x, y] = [between(20, 730), between(380, 1200)];
        return isNight
          ? circle(x, y, 15, glow('#fdf6b8a0', '#fdf6b800')) + circle(x, y, 3.4, '#fffbd6')
          : group(path(PETAL_SHAPE, pick(look.leaves)), { x, y, turn: between(0, 360), scale: between(1, 2) });
      }),
  );
}

/** Light that moves over the water to show the player which stroke to draw, 64 x 64. */
export const strokeHintLight = (): Art =>
  art(64, 64, circle(32, 32, 31, radialGradient('#fffdf2', '#ffd0b4e0@34', '#fa685870@62', '#fa685800')));

/** Rings on the water where a prize rises, 420 x 150. */
export const waterRings = (): Art =>
  art(
    420,
    150,
    ellipse(210, 75, 200, 66, glow('#fff6d8d0', '#ffe0a000')) +
      drawEach([0.4, 0.68, 0.96], (way) =>
        ellipse(210, 75, 205 * way, 70 * way, 'none', stroke(withAlpha('#fffbe8', 1.1 - way * 0.8), 5)),
      ),
  );
