import { type IconName, iconArt } from '../icons';
import { starShape } from '../kit';
import { svgText } from '../lettering';
import { blossom, giltEdge, giltFill } from '../ornaments';
import { brass, shadedCircle, shadedPath } from '../solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
} from '../svg';
import { theatreFront } from '../theatre/front';
import { auditionCard, playBanner, theatreScene, theatreStage } from '../theatre/plays';
import { restCard, restScene } from '../theatre/rests';
import { theatreBackstage, theatreFoyer } from '../theatre/rooms';
import { choose, type PictureRule } from './request';

/** Colours of the popularity levels. Two successive levels share a colour. */
const popularityColours = ['#d9a47c', '#5aa9e8', '#a07be0', '#f5a23c', '#f0607c'] as const;
const popularityColour = (level: number): string => choose(popularityColours, Math.ceil(level / 2) - 1);

/** Leaf of the wreath around a coin, `turn` degrees from the bottom. The tip points away from the bottom. */
const leaf = (turn: number, tint: string): string =>
  group(shadedPath('M0 8Q-7 -2 0 -13Q7 -2 0 8Z', tint, 10), {
    x: Math.sin((turn * Math.PI) / 180) * 31,
    y: Math.cos((turn * Math.PI) / 180) * 31,
    turn: Math.sign(turn) * (90 - Math.abs(turn) + 18),
  });

/** Badge of a popularity level in the theatre. Higher levels have more leaves, levels above 8 also a crown. */
function mark(rank: number, tint: string): Art {
  const leaves = drawMany(Math.min(5, Math.ceil(rank / 2)), (i) =>
    drawEach([-1, 1], (side) => leaf(side * (20 + i * 26), lighter(tint, 0.1))),
  );
  const crown = shadedPath('M-15 0L-19 -17L-8 -9L0 -22L8 -9L19 -17L15 0Z', brass, 18) + shadedCircle(0, -22, 3, tint);
  return art(
    88,
    88,
    group(
      leaves +
        circle(0, 2, 25, darker(tint, 0.35)) +
        circle(0, 0, 25, verticalGradient(lighter(tint, 0.55), tint), stroke('#fffaee', 3)) +
        path(starShape(0, 0, 15), '#fffbe6', stroke(darker(tint, 0.25), 2)) +
        shadedCircle(0, 31, 5.5, brass) +
        (rank > 8 ? group(crown, { y: -19, scale: 0.95 }) : ''),
      { x: 44, y: 46 },
    ),
  );
}

const plate = (width: number, height: number, tint: string): Art =>
  art(
    width,
    height,
    rect(2, 5, width - 4, height - 7, height / 2 - 3, darker(tint, 0.3)) +
      rect(
        2,
        2,
        width - 4,
        height - 8,
        height / 2 - 4,
        verticalGradient('#fffdf6', lighter(tint, 0.72)),
        stroke(tint, 3),
      ),
  );

const roles = ['#5cb878', '#5a9fe0', '#f0607c'] as const;
const roleTint = (difficulty: number): string => choose(roles, difficulty - 1);

/** Ribbon with the difficulty of a role as stars, 132 x 44. */
const roleRibbon = (difficulty: number): Art =>
  art(
    132,
    44,
    path('M2 4H130L118 22L130 40H2Z', darker(roleTint(difficulty), 0.3)) +
      path('M2 2H126L114 20L126 37H2Z', verticalGradient(lighter(roleTint(difficulty), 0.3), roleTint(difficulty))) +
      drawMany(difficulty, (i) =>
        path(starShape(22 + i * 28, 20, 12), '#fff3b8', stroke(darker(roleTint(difficulty), 0.4), 2)),
      ),
  );

/** Sheet of paper behind a role at an audition, 345 x 616. Its upper part has the colour of the difficulty. */
const roleSheet = (difficulty: number): Art => {
  const tint = roleTint(difficulty);
  return art(
    345,
    616,
    rect(2, 6, 341, 608, 24, darker(tint, 0.35)) +
      rect(
        2,
        2,
        341,
        606,
        24,
        verticalGradient(lighter(tint, 0.3), `${lighter(tint, 0.5)}@34`, '#fff6e6@52', '#fffaf0'),
      ) +
      rect(4, 4, 337, 602, 22, 'none', stroke(lighter(tint, 0.7), 3)),
  );
};

/** Stamp on a role's picture, 116 x 116: whether the partner would get the role. */
const stamp = (text: string, tint: string): Art =>
  art(
    116,
    116,
    group(
      circle(0, 0, 50, '#fffaf0e0', stroke(tint, 6)) +
        circle(0, 0, 41, 'none', stroke(tint, 2)) +
        svgText(text, 34, 0, 12, `fill="${tint}"`) +
        drawEach([-1, 1], (side) => path(starShape(0, side * 30, 7), tint)),
      { x: 58, y: 58, turn: -14 },
    ),
  );

/** Round sign that hangs over a door, 104 x 120. */
const doorSign = (icon: IconName): Art =>
  art(
    104,
    120,
    line('M30 0L36 22M74 0L68 22', '#c98a5a', 5) +
      circle(52, 70, 47, '#7a3560') +
      circle(52, 67, 47, giltFill, giltEdge) +
      circle(52, 67, 38, verticalGradient('#fffdf2', '#ffe6c4')) +
      group(iconArt(icon).body, { x: 20, y: 35, scale: 0.64 }),
  );
const doorIcons: Readonly<Record<number, IconName>> = { 2: 'music', 3: 'lantern', 6: 'mirror' };

/** Coloured plate behind the value of a partner's mood, enthusiasm or fatigue, 220 x 56. */
const moodPlate = (tint: string): Art =>
  art(
    220,
    56,
    rect(1, 4, 218, 51, 25, darker(tint, 0.3)) +
      rect(1, 1, 218, 50, 25, verticalGradient(lighter(tint, 0.55), lighter(tint, 0.1)), stroke('#fffaee', 3)) +
      blossom(196, 12, 12, '#ffffff80', '#ffffff80'),
  );

/** Poster of the theatre, with round corners. */
const theatrePoster = (): Art =>
  art(660, 880, clip(rect(0, 0, 660, 880, 34, '#000'), group(theatreFront().body, { y: -190, scale: 0.88 })));

/** Pictures of the theatre: plays, roles, auditions and popularity. */
export const theatrePictureRules: readonly PictureRule[] = [
  [/^ui\/buildingStar\/front$/, theatreFront],
  [/^ui\/activityPump\/ad_zxl_bg$/, theatrePoster],
  [/^ui\/buildingStar\/foyer$/, theatreFoyer],
  [/^ui\/buildingStar\/backstage$/, theatreBackstage],
  [/^ui\/buildingStar\/stage-/, ({ number }) => theatreStage(number)],
  [/^ui\/building(New)?Star\/play-/, ({ number }) => playBanner(number)],
  [/^ui\/buildingStar\/role-/, ({ number }) => auditionCard(number)],
  [/^ui\/buildingStar\/scroll-/, ({ number }) => theatreScene(number)],
  [/^ui\/buildingStar\/rest-/, ({ name }) => restCard(name)],
  [/^ui\/buildingStar\/resting-/, ({ name }) => restScene(name)],
  [/^ui\/buildingStar\/zxl_76_/, ({ number }) => iconArt(number === 1 ? 'fan' : 'trophy')],
  [/^ui\/buildingStar\/zxl_30_/, ({ number }) => moodPlate(choose(['#50bd45', '#d09b56', '#e37774'], number - 1))],
  [/^ui\/buildingStar\/zxl_31_/, ({ number }) => doorSign(doorIcons[number] ?? 'music')],
  [/^ui\/buildingStar\/zxl_4[012]$/, ({ number }) => roleRibbon(43 - number)],
  [/^ui\/buildingStar\/zxl_43/, ({ name }) => roleSheet({ zxl_43_2: 1, zxl_43_1: 2 }[name] ?? 3)],
  [/^ui\/common\/gg_209$/, () => stamp('落选', '#8a6fae')],
  [/^ui\/common\/gg_210$/, () => stamp('入选', '#e0474f')],
  [/^ui\/buildingStar\/mark-/, ({ number }) => mark(number, popularityColour(number))],
  [/^ui\/buildingStar\/plate-/, ({ number }) => plate(230, 48, popularityColour(number))],
  [/^ui\/buildingStar\/bar-/, ({ number }) => plate(340, 84, popularityColour(number))],
];
