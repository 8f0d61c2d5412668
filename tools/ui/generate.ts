import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { NodeDescription } from '#engine/scene/description';
import { filesBelow } from '../lib/files';
import { writeChanged } from '../lib/writeChanged';
import { ClassFinder, type FoundClass } from './classes';
import type { NodeSource } from './expand';
import { type Properties, PropertyReader } from './properties';
import { expandScenes, isFrame, readScenes, type SceneFile } from './scenes';
import { sceneSchema } from './schema';

const OUT = '.ui';
const SCHEMA = 'scene.schema.json';
const HEAD = '// Generated from the scenes. Never edit or commit it.\n';

/** Writes a typed layout class for each scene, an interface for each frame, and the registry of their classes. */
export async function generateLayouts(): Promise<void> {
  const [files, finder] = await Promise.all([readScenes(), ClassFinder.read()]);
  const scenes = expandScenes(files);
  const written = new Set<string>();
  const write = async (name: string, text: string): Promise<void> => {
    written.add(`${name}.ts`);
    await writeChanged(join(OUT, `${name}.ts`), HEAD + text);
  };
  for (const [name, scene] of Object.entries(scenes))
    await write(name.slice(3), await layoutClass(name, scene, finder));
  for (const file of files) if (isFrame(file.name)) await write(file.name, await frameInterface(file, finder));
  const named = Object.values(scenes);
  await write('registry', await registry(named, finder, ({ from }) => !isOfFeature(from)));
  await write('featureRegistry', await registry(named, finder, ({ from }) => isOfFeature(from)));
  written.add(SCHEMA);
  await writeChanged(join(OUT, SCHEMA), JSON.stringify(sceneSchema(await controlProperties(finder)), null, 1));
  for (const old of await filesBelow(OUT)) if (!written.has(old)) await rm(join(OUT, old), { force: true });
}

/** Controls beside those in the engine's ui folder. */
const MORE_CONTROLS = ['Animation', 'Skeleton'];

/** Of every control of the engine. */
async function controlProperties(finder: ClassFinder): Promise<Map<string, Properties>> {
  const reader = new PropertyReader(finder);
  const names = (await filesBelow('src/engine/ui')).map((file) => file.replace('.ts', ''));
  const controls = [...names.filter((name) => /^[A-Z]\w*$/.test(name)), ...MORE_CONTROLS];
  return new Map(await Promise.all(controls.map(async (type) => [type, await reader.of({ type })] as const)));
}

async function layoutClass(name: string, scene: NodeDescription, finder: ClassFinder): Promise<string> {
  const types = new Types(finder);
  const members = new Map<string, string>();
  for (const node of withoutCells(scene)) {
    const { props, names = [] } = node;
    if (typeof props?.var !== 'string') continue;
    const type = await types.of(node);
    for (const member of [props.var, ...names]) members.set(member, type);
  }
  const lines = [...members].map(([member, type]) => `  declare ${member}: ${type};\n`).join('');
  return `${types.imports()}import { SceneView } from '#engine/scene/SceneView';

export class ${className(name)} extends SceneView {
  static override readonly scene: string = '${name}';
${lines}}
`;
}

/** Controls of optional parts are optional members. */
async function frameInterface({ name, source }: SceneFile, finder: ClassFinder): Promise<string> {
  const types = new Types(finder);
  const lines: string[] = [];
  const walk = async (node: NodeSource, optional: boolean): Promise<void> => {
    const part = optional || node.part !== undefined;
    if (typeof node.props?.var === 'string') {
      const type = await types.of({ ...node, cell: undefined } as NodeDescription);
      lines.push(`  ${node.props.var}${part ? '?' : ''}: ${type};\n`);
    }
    for (const child of node.children ?? []) await walk(child, part);
  };
  await walk(source, false);
  return `${types.imports()}
/** What shared code may rely on in a scene that uses this frame. */
export interface ${className(name)} {
${lines.join('')}}
`;
}

/** Features load after the first screen, which must not wait for their cells. */
const isOfFeature = (from: string): boolean => from.startsWith('#features/');

async function registry(
  scenes: readonly NodeDescription[],
  finder: ClassFinder,
  holds: (found: FoundClass) => boolean,
): Promise<string> {
  const nodes = new Set<string>(['Box']);
  const scripts = new Set<string>();
  for (const scene of scenes) {
    for (const node of everyNode(scene)) {
      for (const path of [node.type, node.use, node.cell]) if (typeof path === 'string') nodes.add(path);
      for (const script of node.scripts ?? []) scripts.add(script.use);
    }
  }
  const imports: string[] = [];
  const table = async (paths: Iterable<string>): Promise<string> => {
    let rows = '';
    for (const path of [...paths].sort()) {
      const found = await finder.find(path);
      if (!found || !holds(found)) continue;
      const line = `import { ${found.name} } from '${found.from}';\n`;
      if (!imports.includes(line)) imports.push(line);
      rows += `  '${path}': ${found.name},\n`;
    }
    return rows;
  };
  const nodeRows = await table(nodes);
  const scriptRows = await table(scripts);
  return `import type { NodeClass, ScriptClass } from '#engine/scene/classes';
${imports.join('')}
/** Classes that scenes name, by the path they are named with. */
export const sceneNodes: Record<string, NodeClass> = {
${nodeRows}};

export const sceneScripts: Record<string, ScriptClass> = {
${scriptRows}};
`;
}

/** The types of one file, and the imports they need. */
class Types {
  private readonly found = new Map<string, FoundClass>();
  private readonly scenes = new Set<string>();

  constructor(private readonly finder: ClassFinder) {}

  async of(node: NodeDescription): Promise<string> {
    if (node.scene && !node.use) return this.scene(node.scene);
    const found = (node.use && (await this.finder.find(node.use))) || (await this.finder.find(node.type ?? 'Box'));
    if (!found) return this.add({ name: 'Node', from: '#engine/Node', generic: false });
    this.add(found);
    if (!found.generic) return found.name;
    const cell = typeof node.cell === 'string' ? await this.finder.find(node.cell) : null;
    return cell ? `${found.name}<any, ${this.add(cell)}>` : found.name;
  }

  imports(): string {
    const classes = [...this.found.values()].map(({ name, from }) => `import type { ${name} } from '${from}';\n`);
    const scenes = [...this.scenes].map((s) => `import type { ${className(s)} } from '#${s}';\n`);
    return [...classes, ...scenes].sort().join('');
  }

  private scene(name: string): string {
    this.scenes.add(name);
    return className(name);
  }

  private add(found: FoundClass): string {
    this.found.set(found.name, found);
    return found.name;
  }
}

const className = (scene: string): string => `${pascal(scene.slice(scene.lastIndexOf('/') + 1))}UI`;
const pascal = (name: string): string => name.charAt(0).toUpperCase() + name.slice(1);

/** The nodes that belong to the view itself; those of an inline cell belong to each cell. */
function* withoutCells(node: NodeDescription): Generator<NodeDescription> {
  yield node;
  for (const child of node.children ?? []) yield* withoutCells(child);
}

export function* everyNode(node: NodeDescription): Generator<NodeDescription> {
  yield node;
  if (node.cell && typeof node.cell === 'object') yield* everyNode(node.cell);
  for (const child of node.children ?? []) yield* everyNode(child);
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) await generateLayouts();
