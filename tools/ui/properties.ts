import { join } from 'node:path';
import type { NodeDescription } from '#engine/scene/description';
import { readText } from '../lib/files';
import type { ClassFinder } from './classes';
import { everyNode } from './layout';

/** Names of the properties that can be set on a control, with their types as in the source code, or "unknown". */
export type PropertyTypes = ReadonlyMap<string, string>;

export const SETTER_PATTERN = /^ {2}(?:override )?set ([\w$]+)\(\w+: ([^)]+)\)/gm;
/** Matches the declaration of a class field in source code: name, type and default value. */
export const FIELD_PATTERN = /^ {2}(?:override |declare )?([\w$]+)[?!]?(?:: ([^=;]+?))?(?: = (.+))?;$/gm;

/** Reads from the source code which properties scenes may set on their nodes and scripts. */
export class PropertyReader {
  private readonly known = new Map<string, Promise<PropertyTypes>>();

  constructor(readonly finder: ClassFinder) {}

  /**
   * Returns the properties that a scene can set on a node: those of the class in `use`, or of the control in `type` if
   * that class doesn't exist.
   */
  async of({ use, type = 'Box' }: NodeDescription): Promise<PropertyTypes> {
    const found = (use && (await this.finder.find(use))) || (await this.finder.find(type));
    return this.ofClass(found?.name ?? 'Node', found?.from ?? '#engine/Node');
  }

  /** Returns the properties that a scene can set on its root. */
  ofScene(): Promise<PropertyTypes> {
    return this.ofClass('SceneView', '#engine/scene/SceneView');
  }

  async ofScript(path: string): Promise<PropertyTypes | null> {
    const found = await this.finder.find(path);
    return found && this.ofClass(found.name, found.from);
  }

  private ofClass(name: string, from: string): Promise<PropertyTypes> {
    let properties = this.known.get(from);
    if (!properties) {
      properties = this.read(name, from);
      this.known.set(from, properties);
    }
    return properties;
  }

  private async read(name: string, from: string): Promise<PropertyTypes> {
    const source = readText(join('src', `${from.slice(1)}.ts`));
    const head = new RegExp(`class ${name}\\b(?:<.*?>)?(?: extends (\\w+))?`).exec(source);
    if (!head) return new Map();
    const body = source.slice(head.index, source.indexOf('\n}', head.index));
    const inherited = head[1] ? await this.parent(head[1], source, from) : new Map<string, string>();
    const own = [...body.matchAll(SETTER_PATTERN), ...body.matchAll(FIELD_PATTERN)].map(
      ([, key = '', type, value]) => [key, type ?? typeOfValue(value)] as const,
    );
    return new Map([...inherited, ...own]);
  }

  /**
   * Returns the properties that a class inherits. Generated layout classes are skipped: they add none that a scene
   * could set.
   */
  private parent(name: string, source: string, from: string): Promise<PropertyTypes> {
    const path = new RegExp(`import .*\\b${name}\\b.* from '([^']+)'`).exec(source)?.[1];
    if (!path || path.startsWith('#ui/')) return this.ofClass('Node', '#engine/Node');
    return this.ofClass(name, path.startsWith('#') ? path : join(from, '..', path));
  }
}

const ALWAYS = ['var', 'name'];

/** Lists the classes and properties that a scene names, but that don't exist, for example because of a typo. */
export async function findUnknownNames(scene: NodeDescription, reader: PropertyReader): Promise<string[]> {
  const unknown: string[] = [];
  const check = (props: object = {}, known: PropertyTypes, who: string): void => {
    for (const key of Object.keys(props)) {
      if (!known.has(key) && !ALWAYS.includes(key)) unknown.push(`${who} has no property "${key}"`);
    }
  };
  for (const node of everyNode(scene)) {
    const { props, scripts = [], use, cell, type = 'Box' } = node;
    const kind = use ?? type;
    const who = `${props?.var ?? 'unnamed'} (${kind})`;
    // Scenes and fragments have the type "View", for which there is no class.
    for (const path of [kind !== 'View' && kind, cell, ...scripts.map((script) => script.use)]) {
      if (typeof path === 'string' && !(await reader.finder.find(path)))
        unknown.push(`${who}: unknown class "${path}"`);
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
