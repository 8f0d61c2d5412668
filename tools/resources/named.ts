import { PathUtil } from '#framework/util/PathUtil';
import { hashFolders, pathsBelow } from '../lib/files';
import { mapFilesCached } from '../lib/mapFilesCached';

const SOURCES: readonly (readonly [folder: string, which: RegExp])[] = [
  // Layouts generated from scenes. They include the values that a scene takes from a frame (a reusable layout).
  ['.ui', /\.ts$/],
  ['assets/ani', /\.ts$/],
  ['src', /\.ts$|(?:^|\/)rows\/[^/]+\.json$/],
  ['world', /\.ts$/],
  ['world/activities', /\.json$/],
];

/** Source files that may contain names of resources. Tests are left out. */
export const sourcePaths = (): string[] =>
  SOURCES.flatMap(([folder, which]) => pathsBelow(folder, which)).filter((path) => !path.endsWith('.test.ts'));

/** Resource names in one source file. */
interface Names {
  /** Complete paths of resource files. Paths with a computed part are listed with each possible value. */
  readonly files: readonly string[];
  readonly effects: readonly string[];
  /** Picture paths that the source file gets from methods of `PathUtil`. */
  readonly asked: readonly string[];
}

/** Folders with the code that finds resource paths. Changes there invalidate the cached paths. */
export const PATH_CODE_DIRS = ['tools/resources', 'src/framework/util'];

let cachedNames: Promise<readonly Names[]> | null = null;

/** Clears the cached names, so that the sources are searched again. */
export function clearNameCache(): void {
  cachedNames = null;
}

async function findNames<K extends keyof Names>(kind: K): Promise<string[]> {
  cachedNames ??= mapFilesCached('names', sourcePaths(), hashFolders(PATH_CODE_DIRS), namesIn).then((all) => [
    ...all.values(),
  ]);
  return [...new Set((await cachedNames).flatMap((one) => one[kind]))];
}

/** Resource paths that appear in the source code and match `endings`, such as all pictures. */
export const namedFiles = async (endings: RegExp): Promise<string[]> =>
  (await findNames('files')).filter((path) => endings.test(path));

/** Short names of the effects that code plays. Each effect is either a skeleton or a frame animation. */
export const namedEffects = (): Promise<string[]> => findNames('effects');

/** Paths of all pictures whose names the source code passes to a method of `PathUtil`. */
export const pathUtilPictures = (): Promise<string[]> => findNames('asked');

/** Pattern for a part of a path: letters, or an expression in a template string. */
const PART = String.raw`(?:[\w$-]|\$\{[^{}]*\})+`;
const QUOTE = `["'\`]`;
const FILE = new RegExp(`${QUOTE}(${PART}(?:/${PART})+\\.[a-z]+)\\\\?${QUOTE}`, 'g');
const EFFECT = new RegExp(`(?:EffectParams\\.create|putAtlasEffect)\\(\\s*${QUOTE}(${PART}(?:/${PART})*)${QUOTE}`, 'g');
const CALL = /\bPathUtil\.(\w+)\(((?:[^()]|\([^()]*\))*)\)/g;
const NAME = new RegExp(`${QUOTE}(${PART})${QUOTE}|\\b(\\d+)\\b`, 'g');

function namesIn(text: string): Names {
  const said = (pattern: RegExp): string[] =>
    [...text.matchAll(pattern)].flatMap(([, name = '']) => expandComputedName(name));
  const asked = [...text.matchAll(CALL)].flatMap(([, method = '', given = '']) =>
    [...given.matchAll(NAME)]
      .flatMap(([, word, number = '']) => expandComputedName(word ?? number))
      .map((name) => picturePath(method, name)),
  );
  return { files: said(FILE), effects: said(EFFECT), asked };
}

const COMPUTED = /(\w?)\$\{([^{}]*)\}(\w?)/;
const TEXT = /'([^']*)'/g;
const DIGITS = [...'0123456789'];

/**
 * Lists the possible values of a name with computed parts. Examples:
 * - `icon${level}` gives "icon0" to "icon9".
 * - `tab${isOn ? 'On' : 'Off'}` gives "tabOn" and "tabOff".
 * - `${name}` alone gives no values.
 */
export function expandComputedName(name: string): string[] {
  const [part, before = '', code = '', after = ''] = COMPUTED.exec(name) ?? [];
  if (part === undefined) return [name];
  const words = [...code.matchAll(TEXT)].map(([, word = '']) => word);
  const choice = words.length > 0 ? words : before || after ? DIGITS : [];
  return choice.flatMap((word) => expandComputedName(name.replace(part, () => before + word + after)));
}

/** Returns a picture's path from the named `PathUtil` method, or an empty text if method or name is missing. */
export function picturePath(method: string, name: string | number): string {
  const path: unknown = PathUtil[method as keyof typeof PathUtil];
  return typeof path === 'function' && name ? path(name) : '';
}
