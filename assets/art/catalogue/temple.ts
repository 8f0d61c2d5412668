import { godPiece, veiledGod } from '../gods';
import { type IconName, iconArt } from '../icons';
import { skin } from '../kit';
import { blossom } from '../ornaments';
import { templeCourt } from '../scenes/templeCourt';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  group,
  lighter,
  line,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
} from '../svg';
import type { SkinName } from '../tokens';
import type { PictureRule } from './request';

/** Medals for the parts of a god's statue, which is built part by part: icon and colour of each medal. */
const parts: readonly (readonly [icon: IconName, tint: string])[] = [
  ['dress', '#f47a78'],
  ['silk', '#a98be6'],
  ['mirror', '#62b6ea'],
  ['crown', '#fbb437'],
  ['flower', '#f79bb4'],
  ['chest', '#5cc48c'],
];

function partMedal(part: number, isDone: boolean): Art {
  const [icon, tint] = parts[part - 1] ?? parts[0]!;
  const ring = isDone ? '#f0b95a' : '#cdbcb0';
  return art(
    120,
    120,
    circle(60, 62, 54, '#4a274030') +
      circle(60, 58, 54, verticalGradient('#fffaee', ring)) +
      circle(
        60,
        58,
        45,
        isDone ? radialGradient(lighter(tint, 0.85), lighter(tint, 0.3)) : verticalGradient('#efe6df', '#d8cac0'),
        stroke(ring, 2),
      ) +
      group(isDone ? iconArt(icon).body : iconArt(icon, '#b9aaa2').body, {
        x: 24,
        y: 22,
        scale: 0.72,
        opacity: isDone ? 1 : 0.55,
      }),
  );
}

/** First of the three states of a button from the UI kit, as a separate picture. */
function buttonState(name: SkinName, width: number): Art {
  const { height, body } = skin(name, { width, height: 3 * 96 });
  return art(width, height / 3, body);
}

const RADIUS = 94;
const onRing = (degrees: number): string => {
  const turn = (degrees * Math.PI) / 180;
  return `${(108 + Math.cos(turn) * RADIUS).toFixed(1)} ${(108 + Math.sin(turn) * RADIUS).toFixed(1)}`;
};

/** Progress ring. Open at the bottom, where the progress text stands. */
const ring = (isDone: boolean): Art =>
  art(
    216,
    216,
    line(`M${onRing(130)}A${RADIUS} ${RADIUS} 0 1 1 ${onRing(50)}`, isDone ? '#e08a2c' : '#d9c2ac', 20) +
      line(`M${onRing(130)}A${RADIUS} ${RADIUS} 0 1 1 ${onRing(50)}`, isDone ? '#ffc34d' : '#f3e4d2', 13),
  );

const stageTints = ['#a89a92', '#5cb878', '#a98be6', '#f5a93f'];

/** Name plate below a god's statue, with more ornaments at each stage. Stage 0 is for a locked god. */
function titlePlate(stage: number): Art {
  const tint = stageTints[stage] ?? stageTints[0]!;
  const sprig = drawEach(
    [
      [18, 18, 13],
      [38, 8, 9],
      [8, 38, 8],
    ].slice(0, stage),
    ([x = 0, y = 0, size = 0]) => blossom(x, y, size, lighter(tint, 0.45), '#fff3c8'),
  );
  return art(
    300,
    72,
    rect(6, 10, 288, 58, 29, darker(tint, 0.35)) +
      rect(6, 6, 288, 56, 28, verticalGradient('#fffdf6', lighter(tint, 0.72)), stroke(tint, 4)) +
      (stage > 0 ? circle(263, 34, 25, verticalGradient(lighter(tint, 0.3), tint), stroke('#fffaee', 3)) : '') +
      sprig,
  );
}

export const templePictureRules: readonly PictureRule[] = [
  [
    /^(?:ui|single)\/temple\/god-/,
    ({ name }) => {
      const [, id, piece = '', stage] = /^god-(\d+)-(\w+)-(\d+)$/.exec(name) ?? [];
      return godPiece(Number(id), piece, Number(stage));
    },
  ],
  [/^ui\/temple\/veiled$/, veiledGod],
  [/^ui\/temple\/court$/, templeCourt],
  [/^ui\/temple\/ring/, ({ name }) => ring(name === 'ring')],
  [/^ui\/temple\/title-/, ({ number }) => titlePlate(number)],
  [/^ui\/temple\/wlcs_tilte_01$/, () => titlePlate(0)],
  [/^ui\/temple\/part-/, ({ number, name }) => partMedal(number, !name.endsWith('-off'))],
  [/^ui\/temple\/wlcs_btn_0/, ({ number }) => buttonState(number === 1 ? 'buttonGold' : 'buttonPlain', 300)],
];
