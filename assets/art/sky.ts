import { land } from './lands';
import { hills, sceneHeight } from './scenes/nature';
import {
  type Art,
  art,
  blurred,
  circle,
  clip,
  cropArt,
  darker,
  drawMany,
  ellipse,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

/** Colour of the stars in each country's constellation. */
const starColours = ['#71d094', '#f0b060', '#e58be0', '#86a8f6'] as const;
const lightOf = (country: number): string => starColours[country - 1] ?? '#ffe08a';

const spark = 'M0 -30Q3.6 -3.6 30 0Q3.6 3.6 0 30Q-3.6 3.6 -30 0Q-3.6 -3.6 0 -30Z';

/** Night backdrop for pages such as the zodiac: stars above hills. */
export function nightPageBackdrop(): Art {
  const roll = seededRandom('night');
  const far = drawMany(150, () =>
    circle(
      roll.between(0, 750),
      roll.between(0, 1150),
      roll.between(0.7, 2.3),
      withAlpha('#fff6dc', roll.between(0.3, 0.9)),
    ),
  );
  const near = drawMany(14, () =>
    group(path(spark, '#fff6dc'), {
      x: roll.between(20, 730),
      y: roll.between(160, 1050),
      scale: roll.between(0.12, 0.32),
      opacity: 0.8,
    }),
  );
  const river = group(
    ellipse(0, 0, 620, 90, '#d8c0ff4a', blurred(40)) + ellipse(60, 20, 380, 36, '#ffd6e84a', blurred(24)),
    {
      x: 375,
      y: 560,
      turn: -32,
    },
  );
  return art(
    750,
    sceneHeight,
    rect(0, 0, 750, sceneHeight, 0, verticalGradient('#3b3676', '#5a4a9c@34', '#9a6cb4@62', '#e79ab0@82', '#f7c49a')) +
      river +
      far +
      near +
      hills(750, 1250, 130, '#8a5c98', 'night far') +
      hills(750, 1330, 110, '#6d4a86', 'night near'),
  );
}

/** Star of a zodiac constellation, 120 x 120. `ring` draws only the marker around a selected star. */
export function star(country: number, kind: 'dark' | 'lit' | 'ring', isBright: boolean): Art {
  const light = lightOf(country);
  const size = isBright ? 1 : 0.76;
  const body = {
    ring:
      circle(0, 0, 50, 'none', stroke('#fff3c8', 3)) +
      circle(0, 0, 50, radialGradient('#fff3c800', '#fff3c800@60', '#fff3c860')),
    dark:
      circle(0, 0, 27, verticalGradient('#6f62a8', '#4d4488'), stroke('#b6a6e4', 3)) +
      group(path(spark, '#b6a6e4'), { scale: 0.62 }),
    lit:
      circle(0, 0, 54, radialGradient(withAlpha(light, 0.85), withAlpha(light, 0))) +
      circle(0, 0, 29, verticalGradient(lighter(light, 0.5), darker(light, 0.08)), stroke('#fffaee', 3.5)) +
      group(path(spark, '#fffdf2'), { scale: isBright ? 0.95 : 0.74 }),
  }[kind];
  return art(120, 120, group(body, { x: 60, y: 60, scale: size }));
}

/** Line between two stars of a constellation, 100 x 12. */
export const zodiacStarLine = (country: number, isLit: boolean): Art =>
  art(
    100,
    12,
    isLit
      ? rect(0, 1, 100, 10, 5, withAlpha(lightOf(country), 0.45)) + rect(0, 4, 100, 4, 2, '#fffaee')
      : line('M4 6H96', '#b6a6e4a0', 3, 'stroke-dasharray="2 9"'),
  );

/** Pennant behind a zodiac sign in a list of signs, 170 x 180. Golden for the selected sign. */
export function zodiacPennant(isOn: boolean): Art {
  const cloth = isOn ? ['#ffe2a0', '#f2a548'] : ['#9a86d8', '#6a58b0'];
  const shape = 'M8 6H162V148L85 174L8 148Z';
  return art(
    170,
    180,
    path(shape, '#3a2a5c50', 'transform="translate(0 5)"') +
      path(shape, verticalGradient(cloth[0]!, cloth[1]!), stroke(isOn ? '#fff6dc' : '#c8b8f4', 4)) +
      path('M18 16H152V141L85 163L18 141Z', 'none', stroke(isOn ? '#ffffff90' : '#ffffff38', 2)) +
      rect(20, 20, 130, 78, 16, verticalGradient('#3b3676', '#6a58b0'), stroke(isOn ? '#fff6dc' : '#c8b8f4', 2.5)) +
      rect(0, 0, 170, 14, 7, verticalGradient('#ffe6a6', '#c98a4a')),
  );
}

/** Centre of each country's landmark in the landscape that `land` draws. */
const landmarkCentres = [
  [370, 680],
  [606, 636],
  [286, 660],
  [176, 690],
] as const;

/** Round button for a country's constellation, showing the country's landmark, 110 x 110. */
export function countryButton(country: number): Art {
  const at = Math.max(0, country - 1) % landmarkCentres.length;
  const [x, y] = landmarkCentres[at]!;
  const scale = 0.28;
  const view = land(at + 1);
  // Draw on a canvas with room for the whole landscape, then cut the button out: the renderer fails on clipped shapes
  // outside the canvas.
  const whole = art(
    view.width * scale + 110,
    view.height * scale,
    group(
      circle(0, 3, 50, '#3a2a5c50') +
        circle(0, -1, 51, verticalGradient('#fff6dc', '#d9a060')) +
        clip(circle(0, -1, 45, '#000'), group(view.body, { x: -x * scale, y: -y * scale, scale })) +
        circle(0, -1, 45, 'none', stroke(lightOf(country), 4)),
      { x: 55 + x * scale, y: y * scale },
    ),
  );
  return cropArt(whole, Math.round(x * scale), Math.round(y * scale - 55), { width: 110, height: 110 });
}

/** Background of the bonuses from one country's constellations in the zodiac view, 580 x 170. */
export function zodiacBonusPanel(country: number): Art {
  const light = lightOf(country);
  return art(
    580,
    170,
    rect(0, 3, 580, 167, 26, darker(light, 0.2)) +
      rect(
        0,
        0,
        580,
        165,
        26,
        horizontalGradient(lighter(light, 0.15), `${lighter(light, 0.78)}@22`, lighter(light, 0.9)),
      ) +
      rect(2, 2, 576, 161, 24, 'none', stroke('#ffffff', 2.5)),
  );
}
