import type { Node } from '#engine/Node';

/** In the middle of its parent, turning and growing around its own middle. */
export function layoutCenter<T extends Node>(node: T): T {
  const { parent } = node;
  if (!parent) return node;
  node.pivotX = Math.floor(node.width / 2);
  node.pivotY = Math.floor(node.height / 2);
  node.pos(Math.floor(parent.width / 2), Math.floor(parent.height / 2));
  return node;
}
