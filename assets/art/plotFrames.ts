import { iconArt } from './icons';
import { blossom } from './ornaments';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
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
} from './svg';
import { colour } from './tokens';

/** Dialogue panel in story scenes, below the speaker. Its lower edge lies outside the screen. */
export const speechFrame = (): Art =>
  art(
    750,
    420,
    path('M-4 420V52Q-4 18 40 18H710Q754 18 754 52V420Z', verticalGradient('#fffcf4fa', '#ffeedafc@70', '#ffe6ccfc')) +
      path('M-4 52Q-4 18 40 18H710Q754 18 754 52', 'none', stroke('#b9774a', 7)) +
      path('M-4 52Q-4 18 40 18H710Q754 18 754 52', 'none', stroke('#fbc878', 4)) +
      path('M14 420V62Q14 34 46 34H704Q736 34 736 62V420', 'none', stroke('#f0cda0', 2)) +
      line('M748 72Q700 66 664 30M712 60Q706 30 716 8', '#8a5a4c', 5) +
      drawEach(
        [
          [664, 26, 17, '#ffd7de'],
          [716, 10, 15, '#fff1ee'],
          [700, 46, 24, '#ff9db1'],
          [738, 78, 18, '#ffc3cf'],
        ],
        ([x = 0, y = 0, size = 0, petal]) => blossom(+x, +y, +size, `${petal}`),
      ),
  );

/** Tag with the speaker's name, above the dialogue panel. */
export const speakerNameTag = (tint: string): Art =>
  art(
    250,
    72,
    path('M20 40L4 66L40 62ZM230 40L246 66L210 62Z', darker(tint, 0.3)) +
      rect(12, 5, 226, 58, 29, verticalGradient(lighter(tint, 0.22), tint, darker(tint, 0.14)), stroke('#b9774a', 5)) +
      rect(12, 5, 226, 58, 29, 'none', stroke('#fbd48a', 2.5)) +
      rect(30, 10, 190, 14, 7, '#ffffff38') +
      blossom(26, 12, 15, '#fff1ee'),
  );

/** Spiked speech bubble for shouted lines. */
export function shoutFrame(): Art {
  const roll = seededRandom('shout');
  const spikes = 26;
  const points = Array.from({ length: spikes * 2 }, (_, i) => {
    const angle = (i / spikes) * Math.PI;
    const far = i % 2 ? 1 : roll.between(0.78, 0.86);
    return `${(365 + Math.cos(angle) * 358 * far).toFixed(0)} ${(135 + Math.sin(angle) * 128 * far).toFixed(0)}`;
  });
  const shape = `M${points.join('L')}Z`;
  return art(
    730,
    270,
    path(shape, verticalGradient('#fffdf8', '#fff0d8'), stroke('#b9474c', 9)) +
      path(shape, 'none', stroke('#ffb0a8', 3)),
  );
}

/** Glowing picture of an object that matters in a story scene, such as a key or a letter. */
export const storyItem = (thing: Parameters<typeof iconArt>[0]): Art =>
  art(
    300,
    300,
    circle(150, 150, 149, glow('#fff6d2f0', '#ffe2a080@46', '#ffdf9000')) +
      circle(150, 150, 96, radialGradient('#fffdf6', '#ffefd4')) +
      circle(150, 150, 96, 'none', stroke(colour.gold, 6)) +
      circle(150, 150, 87, 'none', stroke('#fbd48a', 2.5)) +
      group(iconArt(thing).body, { x: 85, y: 83, scale: 1.3 }),
  );
