import { hashOf } from '../lib/cached';
import { lastChange, pathsBelow } from '../lib/files';
import { ofEachFile } from '../lib/ofEachFile';
import { FIELD, SETTER } from './properties';

export interface Declared {
  readonly name: string;
  readonly base: string;
  readonly isAbstract: boolean;
}

/** What scenes and the list of views depend on in a source file: the code inside of methods doesn't count. */
export interface Outline {
  readonly classes: readonly Declared[];
  /** Differs when something else that they depend on does. */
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

/** Of every class file, by its path. */
export const readOutlines = (): Promise<Map<string, Outline>> =>
  ofEachFile('outlines', pathsBelow('src', /(?:^|\/)[^./]+\.ts$/), lastChange(['tools/ui']), outlineOf);
