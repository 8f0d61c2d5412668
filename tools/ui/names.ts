import type { NodeDescription } from '#engine/scene/description';

const namesOf = ({ props, names = [], inner = {} }: NodeDescription): readonly string[] => [
  ...(typeof props?.var === 'string' ? [props.var] : []),
  ...names,
  ...Object.values(inner).flatMap(({ names = [] }) => names),
];

/** Yields the nodes that belong directly to a layout class, not to one of its fragments or list cells. */
export function* memberNodes(root: NodeDescription): Generator<NodeDescription> {
  for (const child of root.children ?? []) {
    yield child;
    if (!child.own) yield* memberNodes(child);
  }
}

/** Throws an error if two controls have the same name: one would overwrite the other. */
export function checkUniqueNames(root: NodeDescription): void {
  const known = new Set<string>(root.own ? [] : namesOf(root));
  for (const node of memberNodes(root)) {
    for (const name of namesOf(node)) {
      if (known.has(name)) throw new Error(`two controls are called "${name}"`);
      known.add(name);
    }
    if (node.own) checkUniqueNames(node);
    if (typeof node.cell === 'object') checkUniqueNames(node.cell);
  }
}

/** Throws an error if a scene's `names` or `set` refers to a missing control of a frame inside the scene. */
export function checkInnerPaths(fragment: NodeDescription, inner: NodeDescription['inner'] = {}): void {
  for (const path of Object.keys(inner)) {
    let at: NodeDescription = fragment;
    for (const name of path.split('.')) {
      const members: NodeDescription[] = [...memberNodes(at)];
      const found = members.find((node) => namesOf(node).includes(name));
      if (!found) {
        throw new Error(`it has no control "${name}". Its controls: ${members.flatMap(namesOf).join(', ') || 'none'}`);
      }
      // Stop here: this control's class has a scene file of its own, whose controls aren't known here.
      if (found.use && !found.own) break;
      at = found;
    }
  }
}
