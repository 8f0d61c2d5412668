import type { Region } from './cast';
import { regionGround } from './regions';
import { hills, sceneHeight } from './scenes/nature';
import {
  type Art,
  art,
  blurred,
  circle,
  clip,
  darker,
  dice,
  ellipse,
  fade,
  group,
  horizontal,
  lighter,
  line,
  many,
  path,
  radial,
  rect,
  stroke,
  vertical,
} from './svg';

/** The four countries, each with the light of its stars. */
const countries: readonly (readonly [region: Region, light: string])[] = [
  ['江南', '#71d094'],
  ['中原', '#f0b060'],
  ['岭南', '#e58be0'],
  ['塞北', '#86a8f6'],
];
const lightOf = (country: number): string => countries[country - 1]?.[1] ?? '#ffe08a';

const spark = 'M0 -30Q3.6 -3.6 30 0Q3.6 3.6 0 30Q-3.6 3.6 -30 0Q-3.6 -3.6 0 -30Z';

/** A page by night: plum at the top, the last of the evening behind the hills. */
export function nightGround(): Art {
  const roll = dice('night');
  const far = many(150, () =>
    circle(
      roll.between(0, 750),
      roll.between(0, 1150),
      roll.between(0.7, 2.3),
      fade('#fff6dc', roll.between(0.3, 0.9)),
    ),
  );
  const near = many(14, () =>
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
    rect(0, 0, 750, sceneHeight, 0, vertical('#3b3676', '#5a4a9c@34', '#9a6cb4@62', '#e79ab0@82', '#f7c49a')) +
      river +
      far +
      near +
      hills(750, 1250, 130, '#8a5c98', 'night far') +
      hills(750, 1330, 110, '#6d4a86', 'night near'),
  );
}

/** A star of a constellation, 120 x 120: dark or lit, small or bright; or the ring around the chosen one. */
export function star(country: number, kind: 'dark' | 'lit' | 'ring', isBright: boolean): Art {
  const light = lightOf(country);
  const size = isBright ? 1 : 0.76;
  const body = {
    ring:
      circle(0, 0, 50, 'none', stroke('#fff3c8', 3)) +
      circle(0, 0, 50, radial('#fff3c800', '#fff3c800@60', '#fff3c860')),
    dark:
      circle(0, 0, 27, vertical('#6f62a8', '#4d4488'), stroke('#b6a6e4', 3)) +
      group(path(spark, '#b6a6e4'), { scale: 0.62 }),
    lit:
      circle(0, 0, 54, radial(fade(light, 0.85), fade(light, 0))) +
      circle(0, 0, 29, vertical(lighter(light, 0.5), darker(light, 0.08)), stroke('#fffaee', 3.5)) +
      group(path(spark, '#fffdf2'), { scale: isBright ? 0.95 : 0.74 }),
  }[kind];
  return art(120, 120, group(body, { x: 60, y: 60, scale: size }));
}

/** What joins two stars, 100 x 12. */
export const starLine = (country: number, isLit: boolean): Art =>
  art(
    100,
    12,
    isLit
      ? rect(0, 1, 100, 10, 5, fade(lightOf(country), 0.45)) + rect(0, 4, 100, 4, 2, '#fffaee')
      : line('M4 6H96', '#b6a6e4a0', 3, 'stroke-dasharray="2 9"'),
  );

/** The pennant of a sign, 170 x 180. */
export function pennant(isOn: boolean): Art {
  const cloth = isOn ? ['#ffe2a0', '#f2a548'] : ['#9a86d8', '#6a58b0'];
  const shape = 'M8 6H162V148L85 174L8 148Z';
  return art(
    170,
    180,
    path(shape, '#3a2a5c50', 'transform="translate(0 5)"') +
      path(shape, vertical(cloth[0]!, cloth[1]!), stroke(isOn ? '#fff6dc' : '#c8b8f4', 4)) +
      path('M18 16H152V141L85 163L18 141Z', 'none', stroke(isOn ? '#ffffff90' : '#ffffff38', 2)) +
      rect(20, 20, 130, 78, 16, vertical('#3b3676', '#6a58b0'), stroke(isOn ? '#fff6dc' : '#c8b8f4', 2.5)) +
      rect(0, 0, 170, 14, 7, vertical('#ffe6a6', '#c98a4a')),
  );
}

/** The sky over a country, seen from its land: a round button, 110 x 110. */
export function countryMedal(country: number): Art {
  const [region, light] = countries[country - 1] ?? countries[0]!;
  return art(
    110,
    110,
    circle(55, 58, 50, '#3a2a5c50') +
      circle(55, 54, 51, vertical('#fff6dc', '#d9a060')) +
      clip(circle(55, 54, 45, '#000'), group(regionGround(region, false), { x: 8, y: -22, scale: 0.43 })) +
      circle(55, 54, 45, 'none', stroke(light, 4)),
  );
}

/** Behind what a country's stars give, 580 x 170. */
export function countryPlate(country: number): Art {
  const light = lightOf(country);
  return art(
    580,
    170,
    rect(0, 3, 580, 167, 26, darker(light, 0.2)) +
      rect(0, 0, 580, 165, 26, horizontal(lighter(light, 0.15), `${lighter(light, 0.78)}@22`, lighter(light, 0.9))) +
      rect(2, 2, 576, 161, 24, 'none', stroke('#ffffff', 2.5)),
  );
}
