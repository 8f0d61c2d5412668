import { svgText } from './lettering';
import { chatBubbleShape } from './personal';
import { pet } from './pets';
import { shadedEllipse, shine } from './solids';
import { type Art, art, circle, clip, group, line, path, stroke, verticalGradient } from './svg';
import { title } from './titles';

/** Pictures in this file are pranks: they replace a player's portrait, title, avatar frame or chat bubble. */

const YOLK = '#ffc23e';
const CLOUD = '#9d9ad0';

/** Animal face that covers a player's round portrait. */
const mask = (kind: string, coat: string, ground: string): Art =>
  art(
    104,
    104,
    clip(
      circle(52, 52, 52, '#000'),
      circle(52, 52, 52, ground) +
        group(pet(7, { kind, coat, wear: 'bell', face: 'happy' }).body, { x: -5, y: -3, scale: 0.47 }),
    ),
  );

const plate = (number: number, words: string): Art => {
  const { width, height, body } = title(number);
  const text = (paint: string): string => svgText(words, 30, 120, 42, paint);
  return art(width, height, body + text(`fill="none" ${stroke('#5b3437', 7)}`) + text('fill="#fffaee"'));
};

const splash = (x: number, y: number, size: number): string =>
  group(
    path(
      'M-30 -4Q-36 -22 -18 -24Q-8 -36 6 -26Q24 -32 28 -14Q40 -4 28 8Q30 26 18 22Q14 40 8 22Q-4 28 -12 20Q-20 34 -24 16Q-38 12 -30 -4Z',
      '#fffdf4',
      stroke('#e3c9a4', 2.5),
    ) +
      shadedEllipse(0, -2, 14, 12, YOLK) +
      shine('M-6 -7Q-2 -11 4 -10', 3),
    { x, y, scale: size },
  );

const cloud = (x: number, y: number, size: number): string =>
  group(
    line('M-16 20L-20 30M0 20L-4 32M16 20L12 30', '#6fb4ea', 4) +
      path(
        'M-28 16Q-42 14 -38 0Q-36 -10 -24 -10Q-20 -26 -2 -24Q14 -24 18 -10Q36 -12 38 4Q38 16 26 16Z',
        verticalGradient('#c9c6ea', CLOUD),
        stroke('#6f6aa8', 3),
      ),
    { x, y, scale: size },
  );

const ring = (tint: string, marks: string): Art =>
  art(
    132,
    132,
    circle(66, 66, 56, 'none', stroke(tint, 11)) + circle(66, 66, 56, 'none', stroke('#fffbe8', 4)) + marks,
  );

/** Chat bubble with ornaments (`marks`), such as egg stains. Draw them in the corners: views stretch the middle. */
const bubble = (light: string, deep: string, edge: string, marks: string): Art =>
  art(140, 110, path(chatBubbleShape, verticalGradient(light, deep), stroke(edge, 4)) + marks);

const pranks: Readonly<Record<string, () => Art>> = {
  cat: () => mask('cat', 'smoke', '#ffe3c2'),
  fox: () => mask('fox', 'ginger', '#d8ecfa'),
  bear: () => mask('bear', 'cocoa', '#e2f3dc'),
  sleepy: () => plate(3, '贪睡大王'),
  hungry: () => plate(11, '馋嘴冠军'),
  lost: () => plate(22, '路痴掌柜'),
  egg: () => ring('#f2b95c', splash(92, 30, 0.8) + splash(26, 100, 0.5)),
  cloud: () => ring('#8a86c4', cloud(66, 20, 1)),
  eggBubble: () => bubble('#fffdf2', '#fff0c4', '#f2c467', splash(116, 18, 0.5)),
  rainBubble: () => bubble('#f4f3ff', '#d9daf4', '#a09cd6', cloud(114, 16, 0.5)),
};

export const prankPicture = (name: string): Art => (pranks[name] ?? pranks.cat!)();
