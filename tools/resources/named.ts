import { PathUtil } from '#framework/util/PathUtil';
import { lastChange, pathsBelow } from '../lib/files';
import { ofEachFile } from '../lib/ofEachFile';

const SOURCES: readonly (readonly [folder: string, which: RegExp])[] = [
  // Scenes with the values of their frames in place.
  ['.ui', /\.ts$/],
  ['assets/ani', /\.ts$/],
  ['src', /\.ts$|(?:^|\/)rows\/[^/]+\.json$/],
  ['world', /\.ts$/],
  ['world/activities', /\.json$/],
];

/** Everything that names something of the game, but for tests. */
export const sourcePaths = (): string[] =>
  SOURCES.flatMap(([folder, which]) => pathsBelow(folder, which)).filter((path) => !path.endsWith('.test.ts'));

/** What one source names. */
interface Names {
  /** Paths that are written in full, or but for a part that code computes. */
  readonly files: readonly string[];
  readonly effects: readonly string[];
  /** Pictures that code asks `PathUtil` for by a name that stands there. */
  readonly asked: readonly string[];
}

/** Where the code lies that turns names into paths. */
export const MAKERS = ['tools/resources', 'src/framework/util'];

let found: Promise<readonly Names[]> | null = null;

/** From now on the sources are looked through anew. */
export function forgetNames(): void {
  found = null;
}

async function names<K extends keyof Names>(kind: K): Promise<string[]> {
  found ??= ofEachFile('names', sourcePaths(), lastChange(MAKERS), namesIn).then((all) => [...all.values()]);
  return [...new Set((await found).flatMap((one) => one[kind]))];
}

export const namedFiles = async (endings: RegExp): Promise<string[]> =>
  (await names('files')).filter((path) => endings.test(path));

/** Effects that code plays by a short name. The name doesn't tell whether they are skeletons or frames. */
export const namedEffects = (): Promise<string[]> => names('effects');

export const askedPictures = (): Promise<string[]> => names('asked');

/** A part of a name: letters, or something that code computes. */
const PART = String.raw`(?:[\w$-]|\$\{[^{}]*\})+`;
const QUOTE = `["'\`]`;
const FILE = new RegExp(`${QUOTE}(${PART}(?:/${PART})+\\.[a-z]+)\\\\?${QUOTE}`, 'g');
const EFFECT = new RegExp(`(?:EffectParams\\.create|putAtlasEffect)\\(\\s*${QUOTE}(${PART}(?:/${PART})*)${QUOTE}`, 'g');
const CALL = /\bPathUtil\.(\w+)\(((?:[^()]|\([^()]*\))*)\)/g;
const NAME = new RegExp(`${QUOTE}(${PART})${QUOTE}|\\b(\\d+)\\b`, 'g');

function namesIn(text: string): Names {
  const said = (pattern: RegExp): string[] => [...text.matchAll(pattern)].flatMap(([, name = '']) => spellings(name));
  const asked = [...text.matchAll(CALL)].flatMap(([, method = '', given = '']) =>
    [...given.matchAll(NAME)]
      .flatMap(([, word, number = '']) => spellings(word ?? number))
      .map((name) => picturePath(method, name)),
  );
  return { files: said(FILE), effects: said(EFFECT), asked };
}

const COMPUTED = /(\w?)\$\{([^{}]*)\}(\w?)/;
const TEXT = /'([^']*)'/g;
const DIGITS = [...'0123456789'];

/** A computed part is one of the texts that stand in it; within a word it may be a digit. A whole name can't be told. */
export function spellings(name: string): string[] {
  const [part, before = '', code = '', after = ''] = COMPUTED.exec(name) ?? [];
  if (part === undefined) return [name];
  const words = [...code.matchAll(TEXT)].map(([, word = '']) => word);
  const choice = words.length > 0 ? words : before || after ? DIGITS : [];
  return choice.flatMap((word) => spellings(name.replace(part, () => before + word + after)));
}

/** What a method of `PathUtil` makes of a name; an empty text for none. */
export function picturePath(method: string, name: string | number): string {
  const path: unknown = PathUtil[method as keyof typeof PathUtil];
  return typeof path === 'function' && name ? path(name) : '';
}
