import { starShape } from '../kit';
import { ball, solid } from '../solids';
import { type Art, art, circle, darker, group, lighter, path, rect, stroke, vertical } from '../svg';
import { choose, type Rule } from './request';

/** Two levels of popularity share a colour. */
const fame = ['#d9a47c', '#5aa9e8', '#a07be0', '#f5a23c', '#f0607c'] as const;
const fameOf = (level: number): string => choose(fame, Math.ceil(level / 2) - 1);
const skills = ['#f0708c', '#5a8fd0', '#a07be0', '#e8a03c', '#f58fae', '#d8505c', '#4fae8c', '#c98a3c'] as const;

/** On a wreath around the coin, `turn` degrees from its foot; its tip points up along the ring. */
const leaf = (turn: number, tint: string): string =>
  group(solid('M0 8Q-7 -2 0 -13Q7 -2 0 8Z', tint, 10), {
    x: Math.sin((turn * Math.PI) / 180) * 31,
    y: Math.cos((turn * Math.PI) / 180) * 31,
    turn: Math.sign(turn) * (90 - Math.abs(turn) + 18),
  });

/** What somebody is known for: a star on a coin. The higher the rank, the more leaves around it, and at last a crown. */
function mark(rank: number, tint: string): Art {
  const leaves = Array.from({ length: Math.min(5, Math.ceil(rank / 2)) }, (_, i) =>
    [-1, 1].map((side) => leaf(side * (20 + i * 26), lighter(tint, 0.1))).join(''),
  ).join('');
  const crown = solid('M-15 0L-19 -17L-8 -9L0 -22L8 -9L19 -17L15 0Z', '#fbc04e', 18) + ball(0, -22, 3, tint);
  return art(
    88,
    88,
    group(
      leaves +
        circle(0, 2, 25, darker(tint, 0.35)) +
        circle(0, 0, 25, vertical(lighter(tint, 0.55), tint), stroke('#fffaee', 3)) +
        path(starShape(0, 0, 15), '#fffbe6', stroke(darker(tint, 0.25), 2)) +
        (rank > 8 ? group(crown, { y: -24 }) : ''),
      { x: 44, y: 46 },
    ),
  );
}

const plate = (width: number, height: number, tint: string): Art =>
  art(
    width,
    height,
    rect(2, 5, width - 4, height - 7, height / 2 - 3, darker(tint, 0.3)) +
      rect(2, 2, width - 4, height - 8, height / 2 - 4, vertical('#fffdf6', lighter(tint, 0.72)), stroke(tint, 3)),
  );

/** Marks of popularity, and of what partners are good at behind a stage. */
export const theatreRules: readonly Rule[] = [
  [/^ui\/buildingStar\/mark-/, ({ number }) => mark(number, fameOf(number))],
  [/^ui\/buildingStar\/plate-/, ({ number }) => plate(230, 48, fameOf(number))],
  [/^ui\/buildingStar\/bar-/, ({ number }) => plate(340, 84, fameOf(number))],
  [/^ui\/buildingNewStar\/label-/, ({ number }) => plate(120, 44, choose(skills, number - 1))],
];
