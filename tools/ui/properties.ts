import { join } from 'node:path';
import type { NodeDescription } from '#engine/scene/description';
import { readText } from '../lib/files';
import type { ClassFinder } from './classes';
import { everyNode } from './layout';

/** What can be set on a control, with the type as its class writes it; unknown where it writes none. */
export type Properties = ReadonlyMap<string, string>;

export const SETTER = /^ {2}(?:override )?set ([\w$]+)\(\w+: ([^)]+)\)/gm;
export const FIELD = /^ {2}(?:override |declare )?([\w$]+)[?!]?(?:: ([^=;]+?))?(?: = (.+))?;$/gm;

/** Reads from the sources what scenes may set on their nodes and scripts. */
export class PropertyReader {
  private readonly known = new Map<string, Promise<Properties>>();

  constructor(readonly finder: ClassFinder) {}

  /** Of the class that a description names, or of the control in its place while nobody has written that class. */
  async of({ use, type = 'Box' }: NodeDescription): Promise<Properties> {
    const found = (use && (await this.finder.find(use))) || (await this.finder.find(type));
    return this.ofClass(found?.name ?? 'Node', found?.from ?? '#engine/Node');
  }

  /** Those of a scene's root. */
  ofScene(): Promise<Properties> {
    return this.ofClass('SceneView', '#engine/scene/SceneView');
  }

  async ofScript(path: string): Promise<Properties | null> {
    const found = await this.finder.find(path);
    return found && this.ofClass(found.name, found.from);
  }

  private ofClass(name: string, from: string): Promise<Properties> {
    let properties = this.known.get(from);
    if (!properties) {
      properties = this.read(name, from);
      this.known.set(from, properties);
    }
    return properties;
  }

  private async read(name: string, from: string): Promise<Properties> {
    const source = readText(join('src', `${from.slice(1)}.ts`));
    const head = new RegExp(`class ${name}\\b(?:<.*?>)?(?: extends (\\w+))?`).exec(source);
    if (!head) return new Map();
    const body = source.slice(head.index, source.indexOf('\n}', head.index));
    const inherited = head[1] ? await this.parent(head[1], source, from) : new Map<string, string>();
    const own = [...body.matchAll(SETTER), ...body.matchAll(FIELD)].map(
      ([, key = '', type, value]) => [key, type ?? typeOfValue(value)] as const,
    );
    return new Map([...inherited, ...own]);
  }

  /** Layout classes add nothing that a scene could set. */
  private parent(name: string, source: string, from: string): Promise<Properties> {
    const path = new RegExp(`import .*\\b${name}\\b.* from '([^']+)'`).exec(source)?.[1];
    if (!path || path.startsWith('#ui/')) return this.ofClass('Node', '#engine/Node');
    return this.ofClass(name, path.startsWith('#') ? path : join(from, '..', path));
  }
}

const ALWAYS = ['var', 'name'];

/** Names each class that a scene asks for, and each property that it sets, when there is none: one may be misspelt. */
export async function unknownIn(scene: NodeDescription, reader: PropertyReader): Promise<string[]> {
  const unknown: string[] = [];
  const check = (props: object = {}, known: Properties, who: string): void => {
    for (const key of Object.keys(props)) {
      if (!known.has(key) && !ALWAYS.includes(key)) unknown.push(`${who} has no "${key}"`);
    }
  };
  for (const node of everyNode(scene)) {
    const { props, scripts = [], use, cell, type = 'Box' } = node;
    const kind = use ?? type;
    const who = `${props?.var ?? 'a'} (${kind})`;
    // Scenes and fragments are a View, which is no class.
    for (const path of [kind !== 'View' && kind, cell, ...scripts.map((script) => script.use)]) {
      if (typeof path === 'string' && !(await reader.finder.find(path))) unknown.push(`${who}: no class "${path}"`);
    }
    check(props, node === scene ? await reader.ofScene() : await reader.of(node), who);
    for (const script of scripts) {
      const known = await reader.ofScript(script.use);
      if (known) check(script.props, known, script.use);
    }
  }
  return unknown;
}

function typeOfValue(value = ''): string {
  if (/^(true|false)$/.test(value)) return 'boolean';
  if (/^-?[\d.]+$|^Number/.test(value)) return 'number';
  return value.startsWith("'") ? 'string' : 'unknown';
}
