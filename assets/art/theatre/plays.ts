import { backdrop } from '../backdrops';
import { heroineInSuit } from '../clothes/suits';
import type { FixedParts } from '../family';
import { dressedPerson } from '../figure';
import { blossom, giltEdge } from '../ornaments';
import { standingPerson } from '../posters';
import { lanterns } from '../scenes/festive';
import { sceneHeight } from '../scenes/nature';
import {
  type Art,
  art,
  circle,
  cropArt,
  darker,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  horizontalGradient,
  lighter,
  line,
  mix,
  path,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { curtains, pelmet } from './playhouse';

/** Design of a play: scene, actors, and colour of the curtain. */
interface Play {
  readonly scene: FixedParts;
  /** Number of the leading actress's outfit. */
  readonly suit: number;
  /** Id of the other main character in the play's story scenes. */
  readonly partner: string;
  readonly tint: string;
}

const at = (place: string, hour: string, weather: string, dye: string): FixedParts => ({ place, hour, weather, dye });

const plays: readonly Play[] = [
  { scene: at('street', 'evening', 'wishes', 'coral'), suit: 123, partner: '102', tint: '#d8434f' },
  { scene: at('teaHills', 'morning', 'blossom', 'jade'), suit: 121, partner: '102', tint: '#2f8f7c' },
  { scene: at('terrace', 'night', 'clear', 'gold'), suit: 124, partner: '900003', tint: '#6a58b8' },
  { scene: at('rampart', 'evening', 'autumn', 'coral'), suit: 122, partner: '900001', tint: '#b8383c' },
];
const playOf = (id: number): Play => plays.at((id - 1) % plays.length)!;

interface Shot {
  readonly width: number;
  readonly height: number;
  /** Scale of the scene. `left` and `top` are the upper left corner of the visible section. */
  readonly scale: number;
  readonly left?: number;
  readonly top: number;
  /** Positions of both actors' heads, the leading actress first, and the scale of both figures. */
  readonly cast: readonly [
    lead: readonly [x: number, y: number],
    partner: readonly [x: number, y: number],
    size: number,
  ];
}

/** Draws a section of a play's scene. `before` is drawn behind the two actors, `over` in front of them. */
function shot(
  id: number,
  { width, height, scale, left = 0, top, cast: [leadAt, partnerAt, size] }: Shot,
  before: string,
  over: string,
): Art {
  const { scene, suit, partner } = playOf(id);
  const { look, worn, pose } = heroineInSuit(suit);
  const here = (body: string, [x, y]: readonly [number, number], by = 1): string =>
    group(body, { x: left + x, y: top + y, scale: by });
  return cropArt(
    art(
      Math.round(750 * scale),
      Math.round(sceneHeight * scale),
      group(backdrop(0, scene).body, { scale }) +
        here(before, [0, 0]) +
        here(dressedPerson(look, worn, pose), leadAt, size) +
        here(standingPerson(partner, ['hand']), partnerAt, size) +
        here(over, [0, 0]),
    ),
    left,
    top,
    { width, height },
  );
}

const frame = (width: number, height: number): string =>
  rect(3, 3, width - 6, height - 6, 4, 'none', stroke('#a96a2c', 7)) +
  rect(3, 3, width - 6, height - 6, 4, 'none', stroke('#ffdc94', 4));

/** Wide banner of a play with room for text on the left, 690 x 300. */
export function playBanner(id: number): Art {
  const { tint } = playOf(id);
  const veil = horizontalGradient(
    withAlpha(darker(tint, 0.5), 0.94),
    `${withAlpha(darker(tint, 0.4), 0.74)}@42`,
    `${withAlpha(tint, 0)}@78`,
  );
  return shot(
    id,
    { width: 690, height: 300, scale: 0.92, top: 580, cast: [[446, 112], [602, 104], 0.84] },
    rect(0, 0, 690, 300, 0, veil),
    frame(690, 300),
  );
}

/** Picture of a play, 320 x 240, shown with each role of the play in the auditions. */
export function auditionCard(id: number): Art {
  const { tint } = playOf(id);
  return shot(
    id,
    { width: 320, height: 240, scale: 0.56, left: 50, top: 300, cast: [[98, 92], [232, 84], 0.68] },
    '',
    rect(0, 170, 320, 70, 0, verticalGradient(withAlpha(tint, 0), withAlpha(darker(tint, 0.4), 0.86))) +
      frame(320, 240),
  );
}

/** Scene of a play, 600 x 720: two actors, and an empty spotlight between them. */
export const theatreScene = (id: number): Art =>
  shot(
    id,
    { width: 600, height: 720, scale: 0.8, top: 300, cast: [[96, 296], [504, 288], 0.56] },
    ellipse(300, 650, 200, 50, glow('#fff3c8d0', '#ffe0a000')) +
      path('M250 0H350L500 660H100Z', verticalGradient('#fff3c860', '#fff3c800')),
    frame(600, 720),
  );

/** Silhouettes of the audience in the front rows. */
function audience(tint: string): string {
  const roll = seededRandom('audience');
  return drawMany(3, (row) => {
    const shade = mix('#5c2c50', darker(tint, 0.9), row * 0.36);
    return drawMany(8, (i) => {
      const size = 1 + row * 0.24;
      const hair = roll.pick(['none', 'bun', 'buns', 'none', 'fan'] as const);
      return group(
        path('M-62 150Q-60 58 -20 48H20Q60 58 62 150Z', shade) +
          circle(0, 16, 35, shade) +
          (hair === 'bun' ? circle(0, -24, 15, shade) : '') +
          (hair === 'buns' ? circle(-26, -14, 13, shade) + circle(26, -14, 13, shade) : '') +
          (hair === 'fan' ? line('M46 70L70 -4', shade, 18) + blossom(74, -18, 20, '#ff9db1') : '') +
          line('M-28 -6Q0 -30 28 -6', `${lighter(tint, 0.5)}${['b0', '70', '40'][row]}`, 3),
        { x: -20 + i * 112 + (row % 2) * 56 + roll.between(-12, 12), y: 1292 + row * 92, scale: size },
      );
    });
  });
}

const OPENING = 'M75 330V1056H675V330Z';

/** Stage seen from the seats, 750 x 1624. The scene (`theatreScene`) shows through a transparent opening at 75, 330. */
export function theatreStage(id: number): Art {
  const { tint } = playOf(id);
  const [width, height] = [750, sceneHeight];
  const boards = drawMany(11, (i) => `M${375 + (i - 5) * 70} 1046L${375 + (i - 5) * 104} 1236`);
  return art(
    width,
    height,
    path(
      `M0 0H${width}V${height}H0Z${OPENING}`,
      verticalGradient(darker(tint, 0.84), darker(tint, 0.6)),
      'fill-rule="evenodd"',
    ) +
      rect(0, 1046, width, 192, 0, verticalGradient('#b9704e', '#eab486@40', '#d08c66')) +
      line(boards, '#7d3c3c60', 4) +
      ellipse(375, 1136, 300, 76, glow('#fff6d0e0', '#ffe0a000')) +
      group(curtains(375, 850, 0.74, tint), { x: 375, y: 1120 }) +
      group(pelmet(390, 84, tint), { x: 375, y: 276 }) +
      lanterns([-40, 196], [790, 196], 8, '#f2605a') +
      rect(0, 1236, width, 34, 0, verticalGradient('#ffe6a6', '#d9944c'), giltEdge) +
      drawMany(9, (i) =>
        group(
          ellipse(0, -6, 50, 40, glow('#fff0b0b0', '#ffd98a00')) +
            path('M-22 12Q-22 -16 0 -16Q22 -16 22 12Z', emissiveGradient('#fff6c8', '#ffc95a'), giltEdge),
          { x: 31 + i * 86, y: 1232 },
        ),
      ) +
      audience(tint),
  );
}
