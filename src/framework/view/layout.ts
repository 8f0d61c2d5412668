import type { Node } from '#engine/Node';

/** Space below a dialog for the flowers at its lower edge, in design pixels. */
const FOOT = 24;

/**
 * Centres a node in its parent, or places it lower if it needs `headroom`. Also centres the pivot, for rotation and
 * scaling.
 */
export function layoutCenter<T extends Node & { headroom?: number }>(node: T): T {
  const { parent, headroom = 0 } = node;
  if (!parent) return node;
  node.pivotX = Math.floor(node.width / 2);
  node.pivotY = Math.floor(node.height / 2);
  const lower = Math.min(node.pivotY + headroom, parent.height - node.pivotY - FOOT);
  node.pos(Math.floor(parent.width / 2), Math.max(Math.floor(parent.height / 2), lower));
  return node;
}
