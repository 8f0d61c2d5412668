import { starShape } from '../kit';
import { giltEdge } from '../ornaments';
import { halfLengthPerson, standingPerson } from '../posters';
import { shadedPath } from '../solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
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
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { sceneHeight } from './nature';

const WIDTH = 750;
const MIDDLE = WIDTH / 2;
/** Y of the hall's floor. */
const FLOOR = 800;
const GALLERIES = 8;
/** Width at the left end of each gallery (spectators' balcony) that stays empty for the gallery's name. */
const NAMES = 168;

const times = <T>(count: number, draw: (i: number) => T): T[] => Array.from({ length: count }, (_, i) => draw(i));

/** Colour of a gallery, from gold for the highest (1) to violet for the lowest. */
const tintOf = (gallery: number): string => mix('#f7b944', '#9a6aa6', (gallery - 1) / (GALLERIES - 1));

/** Upper edge of a gallery: it curves around the hall and so hangs lower in the middle. */
const round = (y: number, sag: number): string => `M-10 ${y}Q${MIDDLE} ${y + 2 * sag} ${WIDTH + 10} ${y}`;

const chandelier = (x: number, y: number): string =>
  circle(x, y, 210, glow('#fff3c490', '#ffd98c00')) +
  line(`M${x} 0V${y - 40}`, '#ffe0a2', 5) +
  drawEach([-1, 1], (side) =>
    drawEach([34, 68, 100], (reach, i) => {
      const end = x + side * reach;
      return (
        line(`M${x} ${y + 16}Q${x + side * reach * 0.7} ${y + 40 - i * 4} ${end} ${y - 4}`, '#f0b04e', 6) +
        circle(end, y - 16, 11, emissiveGradient('#fffdf0', '#ffdf8a'))
      );
    }),
  ) +
  circle(x, y + 14, 16, verticalGradient('#ffe6a6', '#e0943c'), giltEdge);

/** Background of the arena, where players debate: dome, rear wall and floor. The view adds the galleries. */
export function arenaHall(): Art {
  const roll = seededRandom('arena');
  const ribs = drawEach([-3, -2, -1, 0, 1, 2, 3], (i) =>
    line(`M${MIDDLE} -40Q${MIDDLE + i * 70} 120 ${MIDDLE + i * 150} 400`, '#ffd98c50', 7),
  );
  return art(
    WIDTH,
    sceneHeight,
    rect(0, 0, WIDTH, FLOOR + 40, 0, verticalGradient('#4b3a86', '#8263b4@38', '#a9789f')) +
      ribs +
      drawMany(34, () =>
        circle(roll.between(0, WIDTH), roll.between(20, 320), roll.between(1.5, 4), withAlpha('#fff0b8', 0.8)),
      ) +
      chandelier(MIDDLE, 250) +
      // Row of lit archways below the lowest gallery
      rect(0, 700, WIDTH, 160, 0, verticalGradient('#6d4a80', '#8c5c86')) +
      drawMany(7, (i) => {
        const x = 15 + i * 106;
        return (
          path(
            `M${x} 870V770A43 43 0 0 1 ${x + 86} 770V870Z`,
            emissiveGradient('#fff0c4', '#f7b36a'),
            stroke('#f5c26a', 5),
          ) + line(`M${x + 43} 734V870`, '#c97a5a80', 4)
        );
      }) +
      rect(0, 856, WIDTH, sceneHeight - 856, 0, verticalGradient('#c9866e', '#a9684e')) +
      ellipse(
        MIDDLE,
        FLOOR + 470,
        640,
        460,
        verticalGradient('#ffe9c6', '#f3c298@30', '#dba07c'),
        stroke('#a9684e', 8),
      ) +
      drawMany(4, (i) =>
        ellipse(MIDDLE, FLOOR + 470, 540 - i * 120, 390 - i * 88, 'none', stroke(i % 2 ? '#c98a6a66' : '#fff6df90', 9)),
      ) +
      ellipse(MIDDLE, FLOOR + 250, 380, 190, glow('#fff6d0b0', '#ffe9b000')) +
      path(
        `M${MIDDLE - 60} 250L-40 ${FLOOR + 330}H${WIDTH + 40}L${MIDDLE + 60} 250Z`,
        verticalGradient('#fff3c430', '#fff3c408'),
      ),
  );
}

const listener = (seed: string, x: number, y: number): string => group(halfLengthPerson(seed), { x, y, scale: 0.27 });

/** Gallery with its audience, 750 x 90. Higher galleries have more people and brighter colours. */
export function arenaGallery(gallery: number): Art {
  const tint = tintOf(gallery);
  const roll = seededRandom(`gallery ${gallery}`);
  const people = Math.round(15.5 - gallery * 1.3);
  const [roof, rail, sag] = [2, 42, 14];
  const low = rail + 18;
  const yAt = (x: number): number => rail + 4 * sag * (x / WIDTH) * (1 - x / WIDTH);
  const places = times(people, (i) => NAMES + ((i + 0.5) / people) * (WIDTH - NAMES) + roll.between(-7, 7));
  const back = `${round(roof, sag)}V${low}Q${MIDDLE} ${low + 2 * sag} -10 ${low}Z`;
  const front = `${round(rail, sag)}V${low}Q${MIDDLE} ${low + 2 * sag} -10 ${low}Z`;
  return art(
    WIDTH,
    90,
    path(back, verticalGradient(darker(tint, 0.72), darker(tint, 0.45))) +
      drawEach(
        times(9, (i) => i * 94),
        (x) =>
          group(rect(-4, -52, 8, 56, 3, horizontalGradient(lighter(tint, 0.3), darker(tint, 0.3))), { x, y: yAt(x) }),
      ) +
      clip(
        path(back, '#000'),
        drawEach(places, (x, i) => listener(`listener ${gallery} ${i}`, x, yAt(x) - 13)),
      ) +
      path(front, verticalGradient(lighter(tint, 0.42), tint, darker(tint, 0.25)), stroke(darker(tint, 0.5), 2)) +
      line(round(rail + 2, sag), lighter(tint, 0.75), 4) +
      drawEach(
        times(15, (i) => 25 + i * 50),
        (x, i) =>
          i % 2
            ? circle(x, yAt(x) + 10, 3.6, emissiveGradient('#fffdf0', lighter(tint, 0.5)))
            : path(starShape(x, yAt(x) + 10, 6), lighter(tint, 0.7)),
      ),
  );
}

/** Lotus icon for a gallery (a range of ranks) in the arena. Better ranks have more petals. */
export function arenaLotus(gallery: number): Art {
  const tint = gallery === 1 ? '#fbb83c' : mix('#f0708c', '#a58ae0', (gallery - 2) / (GALLERIES - 2));
  const petals = 2 + Math.ceil((GALLERIES + 1 - gallery) / 2);
  const petal = (turn: number, length: number, colour: string): string =>
    group(shadedPath(`M0 0Q-15 ${-length * 0.5} 0 ${-length}Q15 ${-length * 0.5} 0 0Z`, colour, 18), { turn });
  const spread = 12 + petals * 11;
  const pairs = times(petals, (i) => spread * (1 - i / petals));
  return art(
    80,
    80,
    circle(40, 40, 38, radialGradient(lighter(tint, 0.7), withAlpha(lighter(tint, 0.4), 0))) +
      group(
        shadedPath('M-30 0Q0 16 30 0Q20 13 0 13Q-20 13 -30 0Z', '#5cb88f', 16) +
          drawEach(
            pairs,
            (turn, i) =>
              petal(-turn, 32 + i * 3, lighter(tint, i * 0.12)) + petal(turn, 32 + i * 3, lighter(tint, i * 0.12)),
          ) +
          petal(0, 46, lighter(tint, 0.45)) +
          (gallery === 1 ? circle(0, -52, 4, '#fffbe6', stroke('#f0a04a', 2)) : ''),
        { x: 40, y: 60 },
      ),
  );
}

/** Person behind the lectern, 300 x 270. The picture ends where the lectern covers the person. */
export const arenaSpeaker = (who: string): Art =>
  art(
    300,
    270,
    clip(rect(0, 0, 300, 270, 0, '#000'), group(standingPerson(who, ['shoes']), { x: 150, y: 100, scale: 0.7 })),
  );

/** Lectern, 228 x 250. Its light front is left free for text. */
export const arenaLectern = (): Art =>
  art(
    228,
    250,
    ellipse(114, 240, 104, 9, '#4a274040') +
      path('M20 26H208L200 236Q114 246 28 236Z', verticalGradient('#a98be0', '#7c5fc0'), stroke('#553c92', 3)) +
      path('M31 40H197L190 226Q114 234 38 226Z', verticalGradient('#fffdf5', '#ffeed6'), stroke('#f3cf94', 3)) +
      path('M6 10H222L212 34H16Z', verticalGradient('#ffe3a0', '#eda548'), stroke('#a8662c', 3)) +
      path('M12 4H216L222 12H6Z', verticalGradient('#fff6d8', '#ffd98c'), stroke('#a8662c', 2)),
  );

/** Speech bubble with a debate's result, 96 x 96. Its tail is at the left if the player started the debate. */
export function arenaResult(isWon: boolean, isHost: boolean): Art {
  const tint = isWon ? '#f5a23c' : '#9a8ab8';
  const bubble = 'M-34 -24Q-34 -38 -20 -38H20Q34 -38 34 -24V2Q34 16 20 16H-4L-20 32V16Q-34 16 -34 2Z';
  const mark = isWon
    ? path(starShape(0, -11, 19), '#fffbe6', stroke(darker(tint, 0.3), 2))
    : line('M-15 -4Q-8 -16 0 -8T15 -14', '#fffbe6', 7);
  return art(96, 96, group(group(shadedPath(bubble, tint, 56), { flip: !isHost }) + mark, { x: 48, y: 52 }));
}

/** Arrow for a higher or lower rank after a debate, 46 x 46. */
export const arenaArrow = (isUp: boolean): Art =>
  art(
    46,
    46,
    group(shadedPath('M0 -18L17 1H8V17H-8V1H-17Z', isUp ? '#5cb88f' : '#b98ac0', 30), {
      x: 23,
      y: 23,
      turn: isUp ? 0 : 180,
    }),
  );
