import { blossom } from './ornaments';
import { type Art, art, darker, drawEach, group, lighter, rect, stroke, verticalGradient } from './svg';
import { font } from './tokens';

/** Escapes text for use in SVG. */
const escaped = (text: string): string => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');

export const svgText = (text: string, size: number, x: number, y: number, paint: string): string =>
  `<text x="${x}" y="${y}" font-family="${font.display}, ${font.body}, sans-serif" font-size="${size}" text-anchor="middle" ${paint}>${escaped(text)}</text>`;

/** Draws a short word, such as "VS" or a grade, in large coloured letters with a light outline. */
export function word(text: string, tint: string): Art {
  const width = Math.max(96, text.length * 78 + 24);
  const layer = (paint: string): string => svgText(text, 76, width / 2, 76, paint);
  return art(
    width,
    104,
    layer(`fill="none" ${stroke(darker(tint, 0.4), 18)}`) +
      layer(`fill="none" ${stroke('#fffaee', 10)}`) +
      layer(`fill="${verticalGradient(lighter(tint, 0.3), tint)}"`),
  );
}

/** Like `word`, but white letters on a coloured tag, so that it stays readable when small. */
export function wordTag(text: string, tint: string): Art {
  const width = text.length * 74 + 32;
  return art(
    width,
    104,
    rect(4, 8, width - 8, 88, 44, verticalGradient(tint, darker(tint, 0.18)), stroke('#fffaee', 7)) +
      svgText(text, 68, width / 2, 76, `fill="none" ${stroke(darker(tint, 0.45), 9)}`) +
      svgText(text, 68, width / 2, 76, 'fill="#ffffff"'),
  );
}

/** The game's name, 640 x 230. The characters are tilted and set along an arc. */
export function logo(name: string): Art {
  const characters = [...name];
  const step = Math.min(150, 560 / characters.length);
  const place = characters.map((character, i) => {
    const side = i - (characters.length - 1) / 2;
    return {
      character,
      x: 320 + side * step,
      y: 150 + Math.abs(side) * 7 + (i % 2 ? 8 : -4),
      turn: side * 3.4,
      size: step * (i % 2 ? 0.98 : 1.1),
    };
  });
  const layer = (paint: string, dy = 0): string =>
    drawEach(place, ({ character, x, y, turn, size }) =>
      group(svgText(character, size, 0, 0, paint), { x, y: y + dy, turn }),
    );
  return art(
    640,
    230,
    layer(`fill="none" ${stroke('#a53f5066', 44)}`, 9) +
      layer(`fill="none" ${stroke('#fff6e6', 42)}`) +
      layer(`fill="none" ${stroke('#e2606c', 28)}`, 3) +
      layer(`fill="none" ${stroke('#c9485a', 12)}`, 4) +
      layer(`fill="${verticalGradient('#ffffff@20', '#ffe9c0@62', '#ffc27a')}"`) +
      blossom(46, 60, 26, '#f9a5b6', '#ffd98c') +
      blossom(78, 34, 15, '#fff0ee', '#ffd98c') +
      blossom(596, 176, 24, '#f9a5b6', '#ffd98c') +
      blossom(566, 204, 14, '#fff0ee', '#ffd98c'),
  );
}
