import { word } from './lettering';
import { blossom, rays } from './ornaments';
import {
  type Art,
  art,
  circle,
  clip,
  drawMany,
  horizontalGradient,
  line,
  path,
  radialGradient,
  rect,
  seededRandom,
  verticalGradient,
} from './svg';

const [WIDTH, HEIGHT] = [750, 1624];
/** Height (y) of the border between the player's and the opponent's half, at the left and the right edge. */
const [LEFT, RIGHT] = [940, 684];

const fan = (x: number, y: number, count: number, tint: string): string =>
  rays(count, 34, 1300, verticalGradient(`${tint}00`, `${tint}38`), { x, y, turn: 7 });

/** Dots of light and blossoms at random positions between two heights. */
function flecks(name: string, from: number, to: number, tint: string): string {
  const roll = seededRandom(name);
  return drawMany(26, () => {
    const [x, y] = [roll.between(20, 730), roll.between(from, to)];
    return roll.between(0, 1) > 0.3
      ? circle(x, y, roll.between(3, 9), `${tint}66`)
      : blossom(x, y, roll.between(12, 24), `${tint}7a`, '#ffe9a88c');
  });
}

const seam = (dy = 0): string =>
  `M0 ${LEFT + dy}L250 ${LEFT - 118 + dy}L232 ${LEFT - 66 + dy}L520 ${RIGHT + 52 + dy}L500 ${RIGHT + 104 + dy}L750 ${RIGHT + dy}`;

/** The player's half of the battle background. The loading screen draws it over the opponent's figure. */
export const duelPlayerHalf = (): Art =>
  art(
    WIDTH,
    HEIGHT,
    clip(
      path(`${seam()}V${HEIGHT}H0Z`, '#000'),
      rect(0, 0, WIDTH, HEIGHT, 0, verticalGradient('#fff0d2@40', '#ffc79c@54', '#f58d7c@74', '#c9566c')) +
        fan(190, 1010, 16, '#ffffff') +
        flecks('below', 820, 1330, '#fffaf0'),
    ) +
      line(seam(), '#fff6d260', 54) +
      line(seam(), '#ffe08a', 22) +
      line(seam(-2), '#fffbe6', 9),
  );

/** Battle background, 750 x 1624: the opponent's half above, the player's half below. */
export const duelGround = (): Art =>
  art(
    WIDTH,
    HEIGHT,
    rect(0, 0, WIDTH, HEIGHT, 0, verticalGradient('#6a5bb0', '#9a86dc@32', '#c9b3f2@56', '#e6d6ff')) +
      fan(550, 620, 16, '#ffffff') +
      flecks('above', 300, 800, '#ffffff') +
      duelPlayerHalf().body,
  );

/** Shade behind a team's row of waiting partners, 750 x 360. */
export const duelRowShade = (): Art =>
  art(
    750,
    360,
    rect(0, 0, 750, 360, 0, verticalGradient('#3d2050b8', '#3d205078@70', '#3d205000')) +
      circle(375, 180, 260, radialGradient('#fff3c460', '#fff3c400')),
  );

/** Background of the skill animation, 900 x 330. Wider than the screen, since it is shown rotated. */
export const duelSkillBanner = (): Art =>
  art(
    900,
    330,
    rect(0, 0, 900, 330, 0, horizontalGradient('#ffd98c', '#f58d7c@45', '#8a6cd0')) +
      clip(rect(0, 0, 900, 330, 0, '#000'), fan(210, 160, 18, '#ffffff') + flecks('banner', 30, 300, '#ffffff')) +
      rect(0, 0, 900, 10, 0, '#fff0c0') +
      rect(0, 320, 900, 10, 0, '#fff0c0'),
  );

export const versusLabel = (): Art => word('VS', '#f2a03a');
export const criticalHitLabel = (): Art => word('妙语', '#f0605c');
