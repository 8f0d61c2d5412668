import { readFile } from 'node:fs/promises';
import subsetFont from 'subset-font';
import type { FontIndex, FontPart } from '#engine/load/fonts';
import { maokenFile } from '../fonts/maoken';
import { charactersOf } from '../fonts/merge';
import { FREDOKA, licences, NOTO, NOTO_BOLD } from '../fonts/sources';
import { cached, hashOf } from '../lib/cached';
import { lastChange, pathsBelow } from '../lib/files';
import { ROWS, SCENES, TEXTS } from '../lib/kinds';
import { ofEachFile } from '../lib/ofEachFile';
import { asJson, type Files } from './files';

/** Characters of one piece: some 60 KB. */
const PIECE = 400;
/** What no text of the game uses comes in whole stretches of characters: players may still type them. */
const REST_PIECE = 1000;
/** What lies beyond is left to the fonts of the device. */
const LAST = 0xffef;

/** The most urgent first. */
const SHOWN: readonly (readonly [folder: string, which: RegExp])[] = [
  // With the login come what she agrees to, and the words for a lost connection: once it is lost, none can be fetched.
  ['src', /^(?:platform\/(?:login\/.*\.json|texts\.ts)|kit\/texts\/buttons\.ts|data\/ref\/rows\/PreDescRef\.json)$/],
  ['src', TEXTS],
  ['src', SCENES],
  ['src', /(?<!\.test)\.ts$/],
  ['world', /(?<!\.test)\.ts$/],
  ['src', ROWS],
];

interface Face {
  readonly family: string;
  readonly source: () => Promise<string>;
  readonly bold?: boolean;
  /** Only steps in for characters of the game's own texts. */
  readonly spare?: boolean;
}

/** A character comes from the first face of its family that has it. */
const FACES: readonly Face[] = [
  { family: 'fz', source: async () => FREDOKA },
  { family: 'fz', source: maokenFile },
  { family: 'fz', source: async () => NOTO_BOLD, spare: true },
  { family: 'hky', source: async () => NOTO },
  { family: 'hky', source: async () => NOTO_BOLD, bold: true },
];

/** For who draws no letters: every font, without a piece. */
export const bareFontIndex = (): Buffer =>
  asJson(Object.fromEntries(FACES.map(({ family }) => [`font/${family}.ttf`, []])) satisfies FontIndex);

/** The fonts in pieces, those of the first screens first, and the index that tells which piece has which characters. */
export async function fontFiles(): Promise<Files> {
  const files: Files = new Map();
  const index: Record<string, FontPart[]> = {};
  const groups = await textGroups();
  const covered = new Set<string>();
  for (const { family, source, bold, spare } of FACES) {
    const path = await source();
    const font = await readFile(path);
    const style = family + (bold ? ' bold' : '');
    const left = new Set(charactersOf(font).filter((code) => code <= LAST && !covered.has(style + code)));
    for (const code of left) covered.add(style + code);
    for (const { codes, format } of pieces(groups, left, spare)) {
      const text = String.fromCodePoint(...codes);
      const name = `${hashOf(path, text).slice(0, 12)}.${format}`;
      const file = `font/${family}/${name}`;
      files.set(file, () => cached(`fonts/${name}`, () => subsetFont(font, text, { targetFormat: format })));
      (index[`font/${family}.ttf`] ??= []).push({ file, range: rangeOf(codes), ...(bold && { bold }) });
    }
  }
  files.set('font/OFL.txt', async () => Buffer.from(await licences()));
  files.set('font/index.json', async () => asJson(index satisfies FontIndex));
  return files;
}

/** Sets of characters, the first ones needed first. */
async function textGroups(): Promise<Set<number>[]> {
  const groups = SHOWN.map(([folder, which]) => pathsBelow(folder, which));
  const letters = await ofEachFile('letters', [...new Set(groups.flat())], lastChange(['tools/resources']), lettersIn);
  const seen = new Set<string>();
  return groups.map((paths) => {
    const fresh = new Set([...paths.map((path) => letters.get(path)).join('')].filter((letter) => !seen.has(letter)));
    for (const letter of fresh) seen.add(letter);
    return new Set([...fresh].map((letter) => letter.codePointAt(0)!));
  });
}

const lettersIn = (text: string): string => [...new Set(text)].filter((letter) => letter >= ' ').join('');

interface Piece {
  readonly codes: readonly number[];
  /** The smaller format takes ten times as long to make. */
  readonly format: 'woff2' | 'woff';
}

/** A new character in some text changes the piece that it comes into, and no other. */
function pieces(groups: readonly ReadonlySet<number>[], codes: Set<number>, onlyUsed = false): Piece[] {
  const used = groups.flatMap((group) => {
    const own = [...group].filter((code) => codes.delete(code));
    const count = Math.ceil(own.length / PIECE);
    return split(own, (code) => code % count);
  });
  const rest = onlyUsed ? [] : split([...codes], (code) => Math.floor(code / REST_PIECE));
  return [
    ...used.map((part) => ({ codes: part, format: 'woff2' }) as const),
    ...rest.map((part) => ({ codes: part, format: 'woff' }) as const),
  ];
}

function split(codes: readonly number[], keyOf: (code: number) => number): number[][] {
  const parts = new Map<number, number[]>();
  for (const code of [...codes].sort((a, b) => a - b)) {
    const part = parts.get(keyOf(code));
    if (part) part.push(code);
    else parts.set(keyOf(code), [code]);
  }
  return [...parts.values()];
}

/** As CSS writes it; `codes` are in order. */
function rangeOf(codes: readonly number[]): string {
  const runs: [number, number][] = [];
  for (const code of codes) {
    const last = runs.at(-1);
    if (last?.[1] === code - 1) last[1] = code;
    else runs.push([code, code]);
  }
  return runs.map(([from, to]) => `U+${from.toString(16)}${to > from ? `-${to.toString(16)}` : ''}`).join();
}
