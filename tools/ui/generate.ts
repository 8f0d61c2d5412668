import { existsSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { hashOf } from '../lib/cached';
import { filesBelow, hashFolders, readText } from '../lib/files';
import { writeIfChanged } from '../lib/writeIfChanged';
import { ClassFinder } from './classes';
import { clearLayoutCache, makeLayouts } from './layouts';
import { readOutlines } from './outlines';
import { PropertyReader, type PropertyTypes } from './properties';
import { sceneSchema } from './schema';
import { textListsCode } from './texts';
import { viewListsCode } from './views';

const OUT = '.ui';
const STATE_FILE = '.cache/layouts.txt';
const SCHEMA = 'scene.schema.json';
const HEAD = '// Generated from the scenes. Never edit or commit it.\n';

/** Generates all layout classes, lists and the editor schema. A scene with a mistake keeps its last layout. */
export async function generateLayouts(): Promise<void> {
  // Generate all layouts if a generated file was changed or deleted since the last run.
  let isNew = readLastState() !== hashFolders([OUT]);
  if (isNew) clearLayoutCache();
  const write = async (name: string, text: string): Promise<void> => {
    isNew = (await writeIfChanged(join(OUT, name), text)) || isNew;
  };
  const writeCode = (name: string, text: string): Promise<void> => write(`${name}.ts`, HEAD + text);

  const outlines = await readOutlines();
  const finder = ClassFinder.among([...outlines.keys()].map((path) => path.slice('src/'.length)));
  const classes = hashOf(...[...outlines].flatMap(([path, { rest }]) => [path, rest]));
  const made = await makeLayouts(finder, hashFolders(['tools/ui']) + classes, writeCode);
  const types = [...made.values()].flatMap((one) => one.types);
  await writeCode('controls', await controls(types, finder));
  const lists = { ...viewListsCode(outlines), ...textListsCode() };
  for (const [name, list] of Object.entries(lists)) await writeCode(name, list);
  const frames = new Map([...made].flatMap(([name, { facts }]) => (facts ? [[name, facts] as const] : [])));
  const schema = sceneSchema(await controlProperties(new PropertyReader(finder)), frames);
  await write(SCHEMA, JSON.stringify(schema, null, 1));

  const all = new Set([SCHEMA, ...[...made.keys(), 'controls', ...Object.keys(lists)].map((name) => `${name}.ts`)]);
  for (const old of filesBelow(OUT)) {
    if (all.has(old)) continue;
    await rm(join(OUT, old), { force: true });
    isNew = true;
  }
  if (isNew) await writeIfChanged(STATE_FILE, hashFolders([OUT]));
  const faults = [...made.values()].flatMap(({ faults }) => faults);
  for (const fault of faults) console.error(fault);
  if (faults.length > 0) process.exitCode = 1;
}

/** Hash of the generated files after the last run, or an empty text before the first run. */
const readLastState = (): string => (existsSync(STATE_FILE) ? readText(STATE_FILE) : '');

/** Names of the engine controls that are outside of `src/engine/ui`. */
const MORE_CONTROLS = ['Animation', 'Skeleton'];

/** Reads the properties of every engine control. Returns them by the control's name. */
async function controlProperties(reader: PropertyReader): Promise<Map<string, PropertyTypes>> {
  const names = filesBelow('src/engine/ui').map((file) => file.replace('.ts', ''));
  const controls = [...names.filter((name) => /^[A-Z]\w*$/.test(name)), ...MORE_CONTROLS];
  return new Map(await Promise.all(controls.map(async (type) => [type, await reader.of({ type })] as const)));
}

/** Generates the code that lists all engine controls that scenes use. */
async function controls(used: readonly string[], finder: ClassFinder): Promise<string> {
  const types = new Set(['Box', ...used]);
  const found = (await Promise.all([...types].sort().map((type) => finder.find(type)))).filter((one) => one !== null);
  return `${found.map(({ name, from }) => `import { ${name} } from '${from}';\n`).join('')}
export const controls = { ${found.map(({ name }) => name).join(', ')} };
`;
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) await generateLayouts();
