import { hashOf } from '../lib/cached';
import { hashFolders, pathsBelow } from '../lib/files';
import { mapFilesCached } from '../lib/mapFilesCached';
import { FIELD_PATTERN, SETTER_PATTERN } from './properties';

export interface DeclaredClass {
  readonly name: string;
  readonly base: string;
  readonly isAbstract: boolean;
}

/** Exported classes with a base class, and a hash of the declarations that generated layouts depend on. */
export interface FileOutline {
  readonly classes: readonly DeclaredClass[];
  /** Hash of the declarations that layouts depend on: imports, class headers, setters and fields. */
  readonly rest: string;
}

const CLASS = /export (abstract )?class (\w+)(?:<[\s\S]*?>)?\s+extends\s+(\w+)/g;
const HEADS = /^(?:import|(?:export )?(?:abstract )?class) .*/gm;

const outlineOf = (text: string): FileOutline => ({
  classes: [...text.matchAll(CLASS)].map(([, abstract, name = '', base = '']) => ({
    name,
    base,
    isAbstract: Boolean(abstract),
  })),
  rest: hashOf(...[HEADS, SETTER_PATTERN, FIELD_PATTERN].flatMap((pattern) => text.match(pattern) ?? [])),
});

/** Outlines of all source files except tests, by path. Cached for unchanged files. */
export const readOutlines = (): Promise<Map<string, FileOutline>> =>
  mapFilesCached('outlines', pathsBelow('src', /(?:^|\/)[^./]+\.ts$/), hashFolders(['tools/ui']), outlineOf);
