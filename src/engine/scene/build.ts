import { hooks } from '../hooks';
import type { Node } from '../Node';
import type { Script } from '../Script';
import { type NodeClass, nodeClasses, scriptClasses } from './classes';
import type { NodeDescription, SceneProps, SceneValue, ScriptDescription } from './description';
import { sceneTable } from './description';

type Values = Record<string, unknown>;

/** State while a scene is being built: the view that owns the nodes, and the nodes by name. */
interface Building {
  readonly owner: Node | null;
  readonly viewName: string;
  readonly named: Record<string, Node>;
  /** Properties that may refer to any node by name. They are set after all nodes were created. */
  readonly late: { owner: Node | Script; props: SceneProps }[];
}

const warned = new Set<string>();
function warnOnce(text: string): void {
  if (warned.has(text)) return;
  warned.add(text);
  console.warn(text);
}

/** Builds the nodes of a scene into `root`. Returns false if there is no scene of that name. */
export function buildScene(root: Node, name: string): boolean {
  const scene = sceneTable.get(name);
  if (!scene) return false;
  fill(root, scene, root, viewNameOf(name));
  return true;
}

/** Name that logs and analytics show for a scene: "ui/bag/BagView" becomes "BagViewUI". */
export const viewNameOf = (scene: string): string => `${scene.slice(scene.lastIndexOf('/') + 1)}UI`;

/** Builds the children of a description into `root`. Used if a scene changes the layout of one of its controls. */
export function buildChildren(root: Node, { children }: NodeDescription, viewName: string): void {
  fill(root, { children }, root, viewName);
}

/** Creates a node with its children. Named descendants become members of the new node. */
export function buildNode(description: NodeDescription, viewName = ''): Node {
  const node = create(description, viewName);
  fill(node, description, node, viewName || node.constructor.name);
  return node;
}

function fill(root: Node, description: NodeDescription, owner: Node, viewName: string): void {
  const building: Building = { owner, viewName, named: {}, late: [] };
  furnish(root, description, building);
  for (const { owner, props } of building.late) setLate(owner, props, building.named);
  hooks.sceneBuilt(root, building.named);
}

function create(description: NodeDescription, viewName: string): Node {
  const { use, type = 'Box', own } = description;
  const found = use ? nodeClasses.get(use) : null;
  if (use && !found) warnOnce(`scene: unknown class "${use}"`);
  const Type: NodeClass | null = found ?? nodeClasses.get(type) ?? nodeClasses.get('Box');
  if (!Type) throw new Error('scene: the controls are not registered');
  const node = found && own ? new (changedClass(found, description))() : new Type();
  if (own && !found) buildChildren(node, description, viewName);
  node.$varClass = use ?? type;
  node.$_GID = node.id;
  return node;
}

const changedClasses = new WeakMap<NodeDescription, NodeClass>();

/**
 * Returns a subclass that builds a changed layout. The layout can't be set as a property of the new node, because the
 * constructor already builds the layout.
 */
function changedClass(type: NodeClass, tree: NodeDescription): NodeClass {
  let known = changedClasses.get(tree);
  if (!known) {
    known = class extends (type as new (...args: any[]) => Node) {
      static readonly tree = tree;
    };
    changedClasses.set(tree, known);
  }
  return known;
}

/**
 * Sets the node's properties before adding it to its parent, and adds its children last, so that they can read their
 * parent's size.
 */
function furnish(node: Node, description: NodeDescription, building: Building, parent?: Node): void {
  node.furnish(() => {
    if (description.cell) (node as unknown as Values).itemRender = cellFactory(description.cell, building.viewName);
    setProps(node, description, building);
    parent?.addChild(node);
    for (const script of description.scripts ?? []) addScript(node, script, building);
    if (description.own) return;
    for (const child of description.children ?? []) furnish(create(child, building.viewName), child, building, node);
  });
}

function setProps(node: Node, description: NodeDescription, building: Building): void {
  const values = node as unknown as Values;
  node.$viewName = building.viewName;
  for (const [key, value] of Object.entries(description.props ?? {})) {
    if (typeof value === 'string' && value.includes('${')) console.warn('Can not find class Sheet');
    else if (key === 'var') name(node, [String(value), ...(description.names ?? [])], building);
    else if (refOf(value)) building.late.push({ owner: node, props: { [key]: value } });
    else values[key] = plain(value);
  }
  for (const [path, { names, props = {} }] of Object.entries(description.inner ?? {})) {
    const control = path.split('.').reduce((at, step) => at[step] as Values, values);
    if (names) name(control as unknown as Node, names, building);
    for (const [key, value] of Object.entries(props)) control[key] = plain(value);
  }
}

function name(node: Node, names: readonly string[], { owner, named }: Building): void {
  for (const one of names) {
    named[one] = node;
    if (owner) (owner as unknown as Values)[one] = node;
  }
  node.$varName = names.at(-1);
}

function plain(value: SceneValue): SceneValue {
  if (value === 'true') return true;
  return value === 'false' ? false : value;
}

function addScript(node: Node, { use, props = {} }: ScriptDescription, building: Building): void {
  const Type = scriptClasses.get(use);
  if (!Type) {
    warnOnce(`scene: unknown script "${use}"`);
    return;
  }
  building.late.push({ owner: node.addScript(Type), props });
}

const refOf = (value: SceneValue): string | null =>
  value && typeof value === 'object' && 'ref' in value ? String(value.ref) : null;

function setLate(owner: Node | Script, props: SceneProps, named: Readonly<Record<string, Node>>): void {
  const values = owner as unknown as Values;
  for (const [key, value] of Object.entries(props)) {
    const ref = refOf(value);
    values[key] = ref === null ? plain(value) : (named[ref] ?? null);
  }
}

const cellFactories = new WeakMap<NodeDescription, () => Node>();

function cellFactory(cell: string | NodeDescription, viewName: string): () => Node {
  if (typeof cell === 'string') return () => create({ use: cell }, viewName);
  let make = cellFactories.get(cell);
  if (!make) {
    make = () => buildNode(cell, viewName);
    cellFactories.set(cell, make);
  }
  return make;
}
