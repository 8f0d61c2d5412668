import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { NodeDescription } from '#engine/scene/description';
import type { ClassFinder } from './classes';

/** What can be set on a control, with the type as its class writes it; unknown where it writes none. */
export type Properties = ReadonlyMap<string, string>;

const SETTER = /^ {2}(?:override )?set ([\w$]+)\(\w+: ([^)]+)\)/gm;
const FIELD = /^ {2}(?:override |declare )?([\w$]+)[?!]?(?:: ([^=;]+?))?(?: = (.+))?;$/gm;

/** Reads from the sources what scenes may set on their nodes and scripts. */
export class PropertyReader {
  private readonly known = new Map<string, Promise<Properties>>();

  constructor(private readonly finder: ClassFinder) {}

  /** Of the class that a description names, or of the control in its place while nobody has written that class. */
  async of({ use, type = 'Box' }: NodeDescription): Promise<Properties> {
    const found = (use && (await this.finder.find(use))) || (await this.finder.find(type));
    return this.ofClass(found?.name ?? 'Node', found?.from ?? '#engine/Node');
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
    const source = await readFile(join('src', `${from.slice(1)}.ts`), 'utf8');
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

function typeOfValue(value = ''): string {
  if (/^(true|false)$/.test(value)) return 'boolean';
  if (/^-?[\d.]+$|^Number/.test(value)) return 'number';
  return value.startsWith("'") ? 'string' : 'unknown';
}
