import { heroineInSuit } from '../clothes/suits';
import { figure } from '../figure';
import { starShape } from '../kit';
import { svgText } from '../lettering';
import { type Art, art, circle, darker, group, lighter, path, rect, stroke, verticalGradient } from '../svg';
import { choose, type PictureRule } from './request';

const ROLES = ['主角', '要角', '配角', '新人'] as const;
const tints = ['#f0607c', '#a07be0', '#5aa9e8', '#5cb878'] as const;

/** Ribbon with the type of a theatre role, from the lead (`difficulty` 1) to the newcomer (4). 132 x 44. */
function role(difficulty: number): Art {
  const tint = choose(tints, difficulty - 1);
  return art(
    132,
    44,
    path('M2 4H130L118 22L130 40H2Z', darker(tint, 0.3)) +
      path('M2 2H126L114 20L126 37H2Z', verticalGradient(lighter(tint, 0.3), tint)) +
      path(starShape(22, 20, 11), '#fff3b8', stroke(darker(tint, 0.4), 2)) +
      svgText(choose(ROLES, difficulty - 1), 26, 72, 29, `fill="#fffaee"`),
  );
}

const skills = ['#e0648a', '#5a86c8', '#9a78d8', '#d8923a', '#ee7ea0', '#d05a66', '#4aa684', '#c08a3c'] as const;

/** Ribbon for a partner's talent, with a stitched edge, 108 x 40. */
function skill(label: number): Art {
  const tint = choose(skills, label - 1);
  return art(
    108,
    40,
    rect(1, 3, 106, 36, 18, darker(tint, 0.3)) +
      rect(1, 1, 106, 35, 17, verticalGradient(lighter(tint, 0.2), tint)) +
      rect(5, 5, 98, 27, 13, 'none', `${stroke('#fffaeeb0', 1.5)} stroke-dasharray="5 4"`),
  );
}

/** Round stamp, slightly rotated. */
const stamp = (text: string, tint: string, size: number): Art =>
  art(
    150,
    150,
    group(
      circle(0, 0, 66, '#fffaf0e0', stroke(tint, 7)) +
        circle(0, 0, 55, 'none', stroke(tint, 2)) +
        svgText(text, size, 0, size * 0.35, `fill="${tint}"`),
      { x: 75, y: 75, turn: -14 },
    ),
  );

const SILHOUETTE_SUIT = 118;

/** Silhouette for a role without a winner, 300 x 570. */
function shadow(): Art {
  const { look, pose, worn } = heroineInSuit(SILHOUETTE_SUIT);
  const { body, height, width } = figure({ ...look, pose }, worn);
  const dark = body.replace(/(fill|stroke)="(?!none)[^"]*"/g, '$1="#4a2740"').replace(/ opacity="[^"]*"/g, '');
  const scale = 570 / height;
  return art(300, 570, group(dark, { x: 150 - (width * scale) / 2, scale }));
}

/** Pictures of the weekly contest for new theatre stars. */
export const newStarPictureRules: readonly PictureRule[] = [
  [/^ui\/buildingNewStar\/label-/, ({ number }) => skill(number)],
  [/^ui\/buildingNewStar\/zxl_new_07_/, ({ number }) => role(number)],
  [/^ui\/buildingNewStar\/over$/, () => stamp('已定角', '#e0474f', 34)],
  [/^ui\/buildingNewStar\/shadow$/, shadow],
  [/^ui\/arena\/arena_img_win$/, () => stamp('胜', '#e0474f', 68)],
  [/^ui\/arena\/arena_img_defeat$/, () => stamp('负', '#7d6aa8', 68)],
  [/^ui\/arena\/arena_img_draw$/, () => stamp('平', '#d08a2c', 68)],
];
