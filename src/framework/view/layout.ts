import type { Node } from '#engine/Node';

/** Below a dialog, for the flowers at its foot. */
const FOOT = 24;

/** In the middle of its parent, or as much lower as its headroom asks; it turns and grows around its own middle. */
export function layoutCenter<T extends Node & { headroom?: number }>(node: T): T {
  const { parent, headroom = 0 } = node;
  if (!parent) return node;
  node.pivotX = Math.floor(node.width / 2);
  node.pivotY = Math.floor(node.height / 2);
  const lower = Math.min(node.pivotY + headroom, parent.height - node.pivotY - FOOT);
  node.pos(Math.floor(parent.width / 2), Math.max(Math.floor(parent.height / 2), lower));
  return node;
}
