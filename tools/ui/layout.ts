import type { NodeDescription } from '#engine/scene/description';
import type { ClassFinder, FoundClass } from './classes';
import type { FrameNode } from './expandSource';
import { memberNodes } from './names';

export const layoutClassName = (scene: string): string => {
  const name = scene.slice(scene.lastIndexOf('/') + 1);
  return `${name.charAt(0).toUpperCase()}${name.slice(1)}UI`;
};

/** Generates the code of a layout class, through which a view accesses the controls of its scene. */
export async function layoutClassCode(
  name: string,
  scene: NodeDescription,
  finder: ClassFinder,
  whole = scene,
): Promise<string> {
  const types = new TypeCollector(finder, layoutClassName(name));
  const members = await types.membersOf(whole);
  const parts = await types.partsOf(scene);
  return `${types.imports()}import { SceneView } from '#engine/scene/SceneView';

export class ${layoutClassName(name)} extends SceneView {
  static override readonly scene: string = '${name}';
  static override readonly parts = () => (${parts});
${members.map((member) => `  declare ${member};\n`).join('')}}
`;
}

/** Generates the code of a TypeScript interface with the named controls of a frame. */
export async function frameInterfaceCode(name: string, whole: FrameNode, finder: ClassFinder): Promise<string> {
  const types = new TypeCollector(finder, layoutClassName(name));
  // Omit the type of list cells: each scene may use its own.
  const members = await types.membersOf(whole, false);
  return `${types.imports()}
/** Controls of every scene that uses this frame, for code that several views share. */
export interface ${layoutClassName(name)} {
${members.map((member) => `  ${member};\n`).join('')}}
`;
}

/** Collects the types that a generated file uses, and the imports for them. */
class TypeCollector {
  private readonly found = new Map<string, FoundClass>();
  /** Names of the classes that the generated file needs at run time. It imports all others as types only. */
  private readonly made = new Set<string>();

  constructor(
    private readonly finder: ClassFinder,
    private readonly layout: string,
  ) {}

  /** Member declarations such as "lbName: Label", for all named controls. */
  async membersOf(root: FrameNode, withCells = true): Promise<string[]> {
    const members = new Map<string, string>();
    const add = async (node: FrameNode, optional: boolean): Promise<void> => {
      const { props, names = [], inner = {}, children = [] } = node;
      const mark = optional || node.optional ? '?' : '';
      if (typeof props?.var === 'string') {
        const type = await this.of(withCells ? node : { ...node, cell: undefined });
        for (const name of [props.var, ...names]) members.set(name, `${name}${mark}: ${type}`);
        for (const [path, { names = [] }] of Object.entries(inner)) {
          const steps = [props.var, ...path.split('.')].map((step) => `['${step}']`).join('');
          for (const name of names) members.set(name, `${name}${mark}: ${this.layout}${steps}`);
        }
      }
      if (!node.own) for (const child of children) await add(child, mark !== '');
    };
    for (const child of root.children ?? []) await add(child, false);
    return [...members.values()];
  }

  private async of(node: NodeDescription): Promise<string> {
    const found = (node.use && (await this.finder.find(node.use))) || (await this.finder.find(node.type ?? 'Box'));
    const type = await this.nameOf(found ?? { name: 'Node', from: '#engine/Node', generic: false }, node.cell);
    if (!node.own || [...memberNodes(node)].length === 0) return type;
    return `${type} & { ${(await this.membersOf(node)).join('; ')} }`;
  }

  private async nameOf(found: FoundClass, cell: NodeDescription['cell']): Promise<string> {
    this.add(found);
    if (!found.generic) return found.name;
    if (typeof cell === 'object') return cell.own || cell.use ? this.listOf(found, await this.of(cell)) : found.name;
    const repeated = cell ? await this.finder.find(cell) : null;
    return repeated ? this.listOf(found, this.add(repeated)) : found.name;
  }

  private listOf({ name }: FoundClass, cell: string): string {
    this.add({ name: 'CellData', from: '#engine/ui/List', generic: true });
    return `${name}<CellData<${cell}>, ${cell}>`;
  }

  imports(): string {
    const line = ({ name, from }: FoundClass): string =>
      `import ${this.made.has(name) ? '' : 'type '}{ ${name} } from '${from}';\n`;
    return [...this.found.values()].map(line).sort().join('');
  }

  /** Generates the code of `parts`: the scene's description, and the classes that load together with the layout. */
  async partsOf(scene: NodeDescription): Promise<string> {
    const nodes: string[] = [];
    const scripts: string[] = [];
    const add = async (rows: string[], path: string): Promise<void> => {
      const found = await this.finder.find(path);
      if (!found || rows.some((row) => row.startsWith(`'${path}'`))) return;
      this.made.add(this.add(found));
      rows.push(`'${path}': ${found.name}`);
    };
    for (const node of everyNode(scene)) {
      for (const path of [node.type, node.use, node.cell]) {
        if (typeof path === 'string' && path.includes('/')) await add(nodes, path);
      }
      for (const { use } of node.scripts ?? []) await add(scripts, use);
    }
    const text = JSON.stringify(JSON.stringify(scene));
    return `{ text: ${text}, nodes: { ${nodes.join(', ')} }, scripts: { ${scripts.join(', ')} } }`;
  }

  private add(found: FoundClass): string {
    this.found.set(found.name, found);
    return found.name;
  }
}

/** Visits a node and all nodes inside it, including the cells of lists. */
export function* everyNode(node: NodeDescription): Generator<NodeDescription> {
  yield node;
  if (node.cell && typeof node.cell === 'object') yield* everyNode(node.cell);
  for (const child of node.children ?? []) yield* everyNode(child);
}
