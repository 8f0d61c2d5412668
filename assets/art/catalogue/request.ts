import { type Art, hash, type Size } from '../svg';

/** What a path asks for. */
export interface Request {
  /** The path without its ending. */
  readonly path: string;
  /** Its last part. */
  readonly name: string;
  /** The last number in the name, or 0. */
  readonly number: number;
  /** Grey, unlit or unselected twin of another picture. */
  readonly dim: boolean;
  readonly size: Size | undefined;
}

/** The first rule that matches draws. */
export type Rule = readonly [pattern: RegExp, draw: (request: Request) => Art];

const DIMMED = /_(nor|nml|gr[ae]y|off|lower)\d*$|_\d+_1$/i;

export function requestOf(file: string, size?: Size): Request {
  const path = file
    .replace(/[?#].*$/, '')
    .replace(/\.\w+$/, '')
    .replace(/^\/+/, '');
  const name = path.slice(path.lastIndexOf('/') + 1);
  return { path, name, number: Number(/(\d+)\D*$/.exec(name)?.[1] ?? 0), dim: DIMMED.test(name), size };
}

export const drawnBy = (rules: readonly Rule[], request: Request): Art | undefined =>
  rules.find(([pattern]) => pattern.test(request.path))?.[1](request);

/** Matches words in the last part of the path only. */
export const named = (words: string): RegExp => new RegExp(`(?:${words})[^/]*$`, 'i');

/** Always the same one for the same key. */
export const choose = <T>(list: readonly T[], key: string | number): T =>
  list.at((typeof key === 'number' ? key : hash(key)) % list.length) as T;
