import { cp, mkdir, readdir, rm, symlink, writeFile } from 'node:fs/promises';
import { basename, dirname, join, resolve } from 'node:path';
import { filesBelow, readText } from '../lib/files';

/** What a copy of the project shares with it: what was drawn. */
const SHARED = ['art', 'fonts', 'skeletons', 'sound'].map((name) => `.cache/${name}`);
const LEFT_OUT = /^(?:node_modules|\.cache|\.git|\.ui|\.world|dist)$/;

/** Copies the project to a folder, with each feature so many times more: its code, scenes and tables. */
export async function grow(folder: string, times: number): Promise<void> {
  await rm(folder, { recursive: true, force: true });
  await cp('.', folder, { recursive: true, filter: (path) => !LEFT_OUT.test(path) });
  // Tools keep what they made in hidden folders among the packages.
  const packages = (await readdir('node_modules')).filter((name) => !/^\.vite/.test(name));
  for (const path of [...SHARED, ...packages.map((name) => `node_modules/${name}`)]) {
    await mkdir(join(folder, dirname(path)), { recursive: true });
    await symlink(resolve(path), join(folder, path));
  }
  const sources = await filesBelow('src');
  const rows = (await filesBelow('assets/tables')).map((file) => `assets/tables/${file}`);
  const copied = new Set<string>();
  const tables = new Set<string>();
  for (const feature of new Set(sources.flatMap((file) => /^features\/(\w+)\//.exec(file)?.[1] ?? []))) {
    const parts = partsOf(feature, sources, rows);
    for (let copy = 1; copy <= times; copy++) {
      const rename = renaming(parts, copy);
      for (const [path, text] of parts.files) await write(join(folder, rename(path)), rename(text));
    }
    for (const name of parts.classes) copied.add(name);
    for (const name of parts.tables) tables.add(name);
  }
  await lengthenLists(folder, copied, times);
  await bringRows(folder, tables, times);
}

interface Parts {
  readonly feature: string;
  readonly files: ReadonlyMap<string, string>;
  /** What copies have to call otherwise. */
  readonly classes: ReadonlySet<string>;
  readonly tables: ReadonlySet<string>;
}

/** The eleventh "Row" must not be called like the first "Row1". */
const nameOfCopy = (name: string, copy: number): string => `${name}x${copy}`;

const nameOf = (path: string): string => basename(path).split('.')[0]!;

/** The files of a feature, and the scenes and tables that they name. */
function partsOf(feature: string, sources: readonly string[], rows: readonly string[]): Parts {
  const own = sources.filter((file) => file.startsWith(`features/${feature}/`));
  const elsewhere = new Set(sources.filter((file) => !own.includes(file)).map(nameOf));
  const files = new Map(own.map((file) => [`src/${file}`, readText(`src/${file}`)]));
  const add = (path: string): void => {
    if (elsewhere.has(nameOf(path)) || files.has(path)) return;
    try {
      files.set(path, readText(path));
    } catch {
      // It names something else.
    }
  };
  // Scenes name each other: those that are added meanwhile get their turn.
  for (const [, text] of files) {
    for (const [, scene = ''] of text.matchAll(/['"](?:#ui\/)?(\w+(?:\/\w+)+)['"]/g)) {
      if (!scene.startsWith('frame/')) add(`assets/ui/${scene}.json`);
    }
  }
  const declared = files.get(`src/features/${feature}/tables.ts`) ?? '';
  const tables = new Set([...declared.matchAll(/\btable\(\s*'(\w+)'/g)].map(([, table]) => table!));
  for (const path of rows) if (tables.has(nameOf(path))) files.set(path, readText(path));
  const classes = [...files.keys()].map(nameOf).filter((name) => /^[A-Z]/.test(name) && !tables.has(name));
  return { feature, files, classes: new Set(classes), tables };
}

/**
 * In paths and texts alike, "#features/bag/view/BagView" becomes "#features/3bag/view/BagViewx3": who asks for the tests
 * of "features/bag" gets no others.
 */
function renaming({ feature, files, classes, tables }: Parts, copy: number): (text: string) => string {
  const any = (words: Iterable<string>): string => `(?:${[...words].join('|') || '-'})`;
  const scenes = [...files.keys()].flatMap((path) => /^assets\/ui\/(.+)\.json$/.exec(path)?.[1] ?? []);
  // The code of a view may lie in a folder that is called like that of its scene.
  const scene = new RegExp(`(?<!features/(?:\\w+/view/)?|\\./(?:view/)?)\\b${any(scenes)}\\b`, 'g');
  const name = new RegExp(`\\b(?:${any(classes)}(?=(?:UI)?\\b)|${feature}(?=Feature\\b))`, 'g');
  // Another feature's constant may be called like a table.
  const table = new RegExp(`(?<=['/])${any(tables)}(?=['.])`, 'g');
  return (text) =>
    text
      .replaceAll(`features/${feature}/`, `features/${copy}${feature}/`)
      .replace(scene, (path) => path.replace('/', `${copy}/`))
      .replace(name, (own) => nameOfCopy(own, copy))
      .replace(table, (own) => nameOfCopy(own, copy));
}

/** Some lists outside of the features have a line for each of a kind. */
async function lengthenLists(folder: string, copied: ReadonlySet<string>, times: number): Promise<void> {
  for (const file of await filesBelow('src/boot')) {
    const text = readText(`src/boot/${file}`);
    const longer = text.replace(/^ +'(\w+)',$/gm, (line, name) =>
      copied.has(name)
        ? [line, ...Array.from({ length: times }, (_, i) => `  '${nameOfCopy(name, i + 1)}',`)].join('\n')
        : line,
    );
    if (longer !== text) await writeFile(join(folder, 'src/boot', file), longer);
  }
}

/** Activities bring the rows of their tables with them, and so of the copies. */
async function bringRows(folder: string, tables: ReadonlySet<string>, times: number): Promise<void> {
  for (const file of await filesBelow('world/activities')) {
    const activity = JSON.parse(readText(`world/activities/${file}`));
    for (const [name, rows] of Object.entries(activity.tables ?? {})) {
      if (!tables.has(name)) continue;
      for (let copy = 1; copy <= times; copy++) activity.tables[nameOfCopy(name, copy)] = rows;
    }
    await writeFile(join(folder, 'world/activities', file), JSON.stringify(activity));
  }
}

async function write(path: string, text: string): Promise<void> {
  await mkdir(dirname(path), { recursive: true });
  await writeFile(path, text);
}
