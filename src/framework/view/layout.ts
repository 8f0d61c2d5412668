import type { Node } from '#engine/Node';

/** Space to keep free below a dialog, in design pixels: flowers decorate the dialog's lower edge. */
const FLOWER_SPACE = 24;

/** Centres a node in its parent, but lower if it needs space above (`headroom`). Also centres the node's pivot. */
export function layoutCenter<T extends Node & { headroom?: number }>(node: T): T {
  const { parent, headroom = 0 } = node;
  if (!parent) return node;
  node.pivotX = Math.floor(node.width / 2);
  node.pivotY = Math.floor(node.height / 2);
  const lower = Math.min(node.pivotY + headroom, parent.height - node.pivotY - FLOWER_SPACE);
  node.pos(Math.floor(parent.width / 2), Math.max(Math.floor(parent.height / 2), lower));
  return node;
}
