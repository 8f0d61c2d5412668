import { hashOf } from '../lib/cached';
import { lastChange, pathsBelow } from '../lib/files';
import { ofEachFile } from '../lib/ofEachFile';
import { FIELD, SETTER } from './properties';

export interface Declared {
  readonly name: string;
  readonly base: string;
  readonly isAbstract: boolean;
}

/** Parts of a source file that affect the generated layouts and lists. Code inside of methods isn't included. */
export interface Outline {
  readonly classes: readonly Declared[];
  /** Hash of the imports, class headers, setters and fields. */
  readonly rest: string;
}

const CLASS = /export (abstract )?class (\w+)(?:<[\s\S]*?>)?\s+extends\s+(\w+)/g;
const HEADS = /^(?:import|(?:export )?(?:abstract )?class) .*/gm;

const outlineOf = (text: string): Outline => ({
  classes: [...text.matchAll(CLASS)].map(([, abstract, name = '', base = '']) => ({
    name,
    base,
    isAbstract: Boolean(abstract),
  })),
  rest: hashOf(...[HEADS, SETTER, FIELD].flatMap((pattern) => text.match(pattern) ?? [])),
});

/** Outlines of all source files except tests, by path. Cached for unchanged files. */
export const readOutlines = (): Promise<Map<string, Outline>> =>
  ofEachFile('outlines', pathsBelow('src', /(?:^|\/)[^./]+\.ts$/), lastChange(['tools/ui']), outlineOf);
