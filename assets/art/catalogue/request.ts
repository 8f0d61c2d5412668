import { type Art, hash, type Size } from '../svg';

/** Request for a picture: its path, and the details parsed from it. */
export interface PictureRequest {
  /** Path without the file extension. */
  readonly path: string;
  /** Last part of the path. */
  readonly name: string;
  /** The last number in the name, or 0. */
  readonly number: number;
  /** Whether this is the grey, unlit or unselected version of another picture. */
  readonly dim: boolean;
  readonly size: Size | undefined;
}

/** Rule that draws all paths that match the pattern. In a list of rules, the first match wins. */
export type PictureRule = readonly [pattern: RegExp, draw: (request: PictureRequest) => Art];

const DIMMED = /_(nor|nml|gr[ae]y|off|lower)\d*$|_\d+_1$/i;

export function parsePictureRequest(file: string, size?: Size): PictureRequest {
  const path = file
    .replace(/[?#].*$/, '')
    .replace(/\.\w+$/, '')
    .replace(/^\/+/, '');
  const name = path.slice(path.lastIndexOf('/') + 1);
  return { path, name, number: Number(/(\d+)\D*$/.exec(name)?.[1] ?? 0), dim: DIMMED.test(name), size };
}

export const drawByRules = (rules: readonly PictureRule[], request: PictureRequest): Art | undefined =>
  rules.find(([pattern]) => pattern.test(request.path))?.[1](request);

/** Creates a pattern for words in the last part of a path, such as "arrow|button". */
export const fileNamePattern = (words: string): RegExp => new RegExp(`(?:${words})[^/]*$`, 'i');

/** Picks an element by key, not at random: the same key always gives the same element of the list. */
export const choose = <T>(list: readonly T[], key: string | number): T =>
  list.at((typeof key === 'number' ? key : hash(key)) % list.length) as T;
