import type { NodeDescription } from '#engine/scene/description';

const namesOf = ({ props, names = [], inner = {} }: NodeDescription): readonly string[] => [
  ...(typeof props?.var === 'string' ? [props.var] : []),
  ...names,
  ...Object.values(inner).flatMap(({ names = [] }) => names),
];

/** The nodes whose names the root has as members. Cells and fragments have their own. */
export function* membersOf(root: NodeDescription): Generator<NodeDescription> {
  for (const child of root.children ?? []) {
    yield child;
    if (!child.own) yield* membersOf(child);
  }
}

/** Two controls of one name would overwrite each other. */
export function checkNames(root: NodeDescription): void {
  const known = new Set<string>(root.own ? [] : namesOf(root));
  for (const node of membersOf(root)) {
    for (const name of namesOf(node)) {
      if (known.has(name)) throw new Error(`two controls are called "${name}"`);
      known.add(name);
    }
    if (node.own) checkNames(node);
    if (typeof node.cell === 'object') checkNames(node.cell);
  }
}

/** What a scene says of the controls in a fragment has to reach one. */
export function checkInner(fragment: NodeDescription, inner: NodeDescription['inner'] = {}): void {
  for (const path of Object.keys(inner)) {
    let at: NodeDescription = fragment;
    for (const name of path.split('.')) {
      const members: NodeDescription[] = [...membersOf(at)];
      const found = members.find((node) => namesOf(node).includes(name));
      if (!found) {
        throw new Error(`it has no control "${name}", but ${members.flatMap(namesOf).join(', ') || 'none at all'}`);
      }
      // A class knows its own controls.
      if (found.use && !found.own) break;
      at = found;
    }
  }
}
