import { createCanvas } from '@napi-rs/canvas';
import { type BitmapFontStyle, bitmapFontSheet, bitmapFontStyles, type PlacedLetter } from '#assets/art/numerals';
import { art, toSvg } from '#assets/art/svg';
import { renderSvg } from '../art/renderPicture';
import { registerFonts } from '../fonts/register';
import type { ResourceFiles } from './files';

const SHEET_WIDTH = 512;

/** Files of all bitmap fonts: a description and a picture for each. */
export function bitmapFontFiles(): ResourceFiles {
  const files: ResourceFiles = new Map();
  for (const [name, font] of Object.entries(bitmapFontStyles)) {
    files.set(`font/${name}.fnt`, async () => Buffer.from(describe(name, font)));
    files.set(`font/${name}.png`, async () => renderSvg(drawing(font)));
  }
  return files;
}

interface Cell {
  readonly letter: string;
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly advance: number;
}

function arrange(font: BitmapFontStyle): { cells: Cell[]; height: number; line: number; overhang: number } {
  registerFonts();
  const pen = createCanvas(1, 1).getContext('2d');
  pen.font = `${font.size}px fz, hky`;
  const rim = Math.ceil(font.size * 0.12) + 1;
  const line = Math.ceil(font.size * 1.25) + rim * 2;
  // Adjacent letters overlap by half of their outlines.
  const overhang = Math.round(rim / 2);
  const cells: Cell[] = [];
  let x = 0;
  let y = 0;
  for (const letter of new Set(font.letters)) {
    const natural = Math.ceil(pen.measureText(letter).width);
    const width = natural + rim * 2;
    if (x + width > SHEET_WIDTH) {
      x = 0;
      y += line;
    }
    cells.push({ letter, x, y, width, advance: natural + rim - overhang + font.gap });
    x += width + 1;
  }
  return { cells, height: y + line, line, overhang };
}

function drawing(font: BitmapFontStyle): string {
  const { cells, height, line } = arrange(font);
  const placed: PlacedLetter[] = cells.map(({ letter, x, y, width }) => ({
    letter,
    x: x + width / 2,
    y: y + line / 2 + font.size * 0.36,
  }));
  return toSvg(bitmapFontSheet(font, placed, art(SHEET_WIDTH, height, '')));
}

function describe(name: string, font: BitmapFontStyle): string {
  const { cells, height, line, overhang } = arrange(font);
  const chars = cells.map(
    ({ letter, x, y, width, advance }) =>
      `    <char id="${letter.codePointAt(0)}" x="${x}" y="${y}" width="${width}" height="${line}" ` +
      `xoffset="${-overhang}" yoffset="0" xadvance="${advance}" page="0" chnl="15"/>\n`,
  );
  return `<?xml version="1.0"?>
<font>
  <info face="${name}" size="${font.size}"/>
  <common lineHeight="${line}" base="${Math.round(line / 2 + font.size * 0.36)}" scaleW="${SHEET_WIDTH}" scaleH="${height}" pages="1"/>
  <pages>
    <page id="0" file="${name}.png"/>
  </pages>
  <chars count="${cells.length}">
${chars.join('')}  </chars>
</font>
`;
}
