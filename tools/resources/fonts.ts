import { readFile } from 'node:fs/promises';
import subsetFont from 'subset-font';
import type { FontIndex, FontPart } from '#engine/load/fonts';
import { botTalks } from '#features/people/chat/world/talks';
import { maokenFontPath } from '../fonts/maoken';
import { charactersOf } from '../fonts/merge';
import { FREDOKA_FILE, fontLicences, NOTO_BOLD_FILE, NOTO_FILE } from '../fonts/sources';
import { cachedFileContent, hashOf } from '../lib/cached';
import { hashFolders, pathsBelow } from '../lib/files';
import { ROWS_FILE, SCENE_FILE, TEXTS_FILE } from '../lib/kinds';
import { mapFilesCached } from '../lib/mapFilesCached';
import { asJson, type ResourceFiles } from './files';
import { newcomerCharacters } from './newcomerCharacters';

/** Approximate number of characters in one font file. The file is then about 60 KB large. */
const PIECE_SIZE = 400;
/** Size of the code point range in each font file with characters that only players type. */
const UNUSED_PIECE_RANGE = 1000;
/** Last code point in our font files. Characters beyond it use the device's fonts. */
const LAST_CODE = 0xffef;

/** Characters of names and numbers: printable ASCII, the no-break space and the ideographic space. */
const COMMON_CHARACTERS = `${String.fromCharCode(...Array.from({ length: 95 }, (_, i) => 32 + i))}\u00a0\u3000`;

/** Source files with the game's texts, in the order in which players read them. Font files follow this order. */
const TEXT_SOURCES: readonly (readonly [folder: string, which: RegExp])[] = [
  ['src', /^(?:platform\/(?:login\/.*\.json|texts\.ts)|kit\/texts\/buttons\.ts|data\/ref\/rows\/PreDescRef\.json)$/],
  ['src', TEXTS_FILE],
  ['src', SCENE_FILE],
  ['src', /(?<!\.test)\.ts$/],
  ['world', /(?<!\.test)\.ts$/],
  ['src', ROWS_FILE],
];

/**
 * Font style of chat messages. New players see the bots' messages from the start, so a small font file contains the
 * characters of these messages. Otherwise, each message would load large files for a few characters.
 */
const CHAT_STYLE = 'hky';

/** Options for font subsets. They leave out what only vertical text needs, such as alternative glyphs. */
const HORIZONTAL_ONLY = {
  noLayoutClosure: true,
  dropTables: ['BASE', 'STAT', 'vhea', 'vmtx'],
  keepFeatures: ['ccmp', 'halt', 'kern', 'liga', 'locl', 'mark'],
};

interface Face {
  readonly family: string;
  readonly source: () => Promise<string>;
  readonly bold?: boolean;
  /** Whether this is a fallback font, whose files contain only characters from the game's own texts. */
  readonly spare?: boolean;
}

/** Source fonts of each font family. A character is taken from the first font that contains it. */
const FACES: readonly Face[] = [
  { family: 'fz', source: async () => FREDOKA_FILE },
  { family: 'fz', source: maokenFontPath },
  { family: 'fz', source: async () => NOTO_BOLD_FILE, spare: true },
  { family: 'hky', source: async () => NOTO_FILE },
  { family: 'hky', source: async () => NOTO_BOLD_FILE, bold: true },
];

/** Font index for headless clients: contains every font, but no files. */
export const emptyFontIndex = (): Buffer =>
  asJson(Object.fromEntries(FACES.map(({ family }) => [`font/${family}.ttf`, []])) satisfies FontIndex);

/** Creates the font files, each with some of the characters, and an index that lists each file's characters. */
export async function fontFiles(): Promise<ResourceFiles> {
  const files: ResourceFiles = new Map();
  const parts: Part[] = [];
  const groups = await textGroups();
  const covered = new Set<string>();
  for (const { family, source, bold = false, spare } of FACES) {
    const path = await source();
    const font = await readFile(path);
    const state = hashOf(font);
    const style = family + (bold ? ' bold' : '');
    const left = new Set(charactersOf(font).filter((code) => code <= LAST_CODE && !covered.has(style + code)));
    for (const code of left) covered.add(style + code);
    const [first = '', second = '', ...next] = newcomerCharacters[style] ?? [];
    const notYet = new Set(left);
    const others = style === CHAT_STYLE ? [botTalks.flat().join('')] : [];
    const early = [first, COMMON_CHARACTERS + second, ...next, ...others]
      .map((some) => takePiece(some, notYet))
      .filter(({ codes }) => codes.length > 0);
    // Keep the characters of the early files in the other files, too. Otherwise, each change of an early file would
    // also change other files.
    for (const one of [...early, ...splitIntoPieces(groups, left, spare)]) {
      const text = String.fromCodePoint(...one.codes);
      const options = { targetFormat: one.format, ...HORIZONTAL_ONLY };
      // The file name contains a hash of all inputs, so a release doesn't need to add a version.
      const name = `${hashOf(state, text, JSON.stringify(options)).slice(0, 12)}.${one.format}`;
      const file = `font/${family}/${name}`;
      files.set(file, () => cachedFileContent(`fonts/${name}`, () => subsetFont(font, text, options)));
      parts.push({ ...one, family, bold, file });
    }
  }
  files.set('font/OFL.txt', async () => Buffer.from(await fontLicences()));
  files.set('font/index.json', async () => asJson(createFontIndex(parts)));
  return files;
}

interface Part extends Piece {
  readonly family: string;
  readonly bold: boolean;
  readonly file: string;
}

/**
 * Creates the font index, which lists the characters of each file. The client loads a character from the first file
 * that lists it. Files with characters that only players type come last. To keep the index small, their ranges may
 * include characters that are in an earlier file or in none.
 */
function createFontIndex(parts: readonly Part[]): FontIndex {
  const index: Record<string, FontPart[]> = {};
  const later = new Set<string>();
  const isRest = ({ format }: Part): boolean => format === 'woff';
  const lastFirst = [...parts.filter((part) => !isRest(part)), ...parts.filter(isRest)].reverse();
  for (const part of lastFirst) {
    const { family, bold, file, codes } = part;
    const style = `${family} ${bold} `;
    const range = encodeRange(codes, (code) => isRest(part) && !later.has(style + code));
    (index[`font/${family}.ttf`] ??= []).unshift({ file, range, ...(bold && { bold }) });
    for (const code of codes) later.add(style + code);
  }
  return index;
}

/** Code points in the game's texts: one set for each of `TEXT_SOURCES`, without those of earlier sets. */
async function textGroups(): Promise<Set<number>[]> {
  const groups = TEXT_SOURCES.map(([folder, which]) => pathsBelow(folder, which));
  const letters = await mapFilesCached(
    'letters',
    [...new Set(groups.flat())],
    hashFolders(['tools/resources']),
    lettersIn,
  );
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
  /** WOFF2 files are smaller, but take ten times as long to create. */
  readonly format: 'woff2' | 'woff';
}

/** Selects the characters of one font file: all `letters` that are still in `left`. Removes them from `left`. */
const takePiece = (letters: string, left: Set<number>): Piece => ({
  codes: [...letters]
    .map((letter) => letter.codePointAt(0)!)
    .filter((code) => left.delete(code))
    .sort((a, b) => a - b),
  format: 'woff2',
});

/**
 * Splits characters into pieces, one for each font file. A new character in a game text usually changes only one piece.
 * `onlyUsed` leaves out characters that are in none of the `groups`.
 */
function splitIntoPieces(groups: readonly ReadonlySet<number>[], codes: Set<number>, onlyUsed = false): Piece[] {
  const used = groups.flatMap((group) => {
    const own = [...group].filter((code) => codes.delete(code));
    const count = Math.ceil(own.length / PIECE_SIZE);
    return split(own, (code) => code % count);
  });
  const rest = onlyUsed ? [] : split([...codes], (code) => Math.floor(code / UNUSED_PIECE_RANGE));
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

/**
 * Encodes sorted code points as ranges, in the format of `FontPart.range`. To shorten the result, joins two ranges if
 * `mayName` returns true for all code points between them.
 */
function encodeRange(codes: readonly number[], mayName: (code: number) => boolean): string {
  const runs: [number, number][] = [];
  for (const code of codes) {
    const last = runs.at(-1);
    let next = (last?.[1] ?? code) + 1;
    while (next < code && mayName(next)) next++;
    if (last && next === code) last[1] = code;
    else runs.push([code, code]);
  }
  const short = (count: number): string => count.toString(36);
  return runs
    .map(([from, to], i) => short(from - (runs[i - 1]?.[1] ?? 0)) + (to > from ? `-${short(to - from)}` : ''))
    .join();
}
