import type { Node } from './Node';

/** Where a node holds on to its parent. NaN = it doesn't. */
export interface Edges {
  top: number;
  bottom: number;
  left: number;
  right: number;
  centerX: number;
  centerY: number;
}

export const noEdges = (): Edges => ({
  top: Number.NaN,
  bottom: Number.NaN,
  left: Number.NaN,
  right: Number.NaN,
  centerX: Number.NaN,
  centerY: Number.NaN,
});

const isSet = (value: number): boolean => !Number.isNaN(value);

const holdsAcross = (e: Edges): boolean => isSet(e.left) || isSet(e.right) || isSet(e.centerX);
const holdsDown = (e: Edges): boolean => isSet(e.top) || isSet(e.bottom) || isSet(e.centerY);

/**
 * How far a child reaches into a parent that takes its size from its content. What stretches with the parent counts
 * for nothing, or the two would drive each other.
 */
export function reach(near: number, far: number, center: number, at: number, size: number): number {
  if (isSet(near) && isSet(far)) return 0;
  if (isSet(far)) return size + far;
  return isSet(center) ? size : at + size;
}

/** Two opposite edges set the size; then the node is placed by its displayed size. */
export function applyEdges(node: Node, edges: Edges, parent: Node): void {
  const { left, right, top, bottom, centerX, centerY } = edges;
  if (holdsAcross(edges) && parent.line !== 'row') {
    const room = parent.width;
    if (isSet(left) && isSet(right)) node.stretch(Math.max(0, room - left - right) / (Math.abs(node.scaleX) || 1));
    const start = isSet(left) ? left : place(room, node.displayWidth, right, centerX);
    node.x = start + offset(node.width, node.pivotX, node.scaleX);
  }
  if (holdsDown(edges) && parent.line !== 'column') {
    const room = parent.height;
    if (isSet(top) && isSet(bottom)) node.height = Math.max(0, room - top - bottom) / (Math.abs(node.scaleY) || 1);
    const start = isSet(top) ? top : place(room, node.displayHeight, bottom, centerY);
    node.y = start + offset(node.height, node.pivotY, node.scaleY);
  }
}

function place(room: number, size: number, end: number, center: number): number {
  return isSet(end) ? room - size - end : (room - size) / 2 + center;
}

/** From the near edge of the displayed box to the pivot. */
function offset(size: number, pivot: number, scale: number): number {
  return scale < 0 ? (size - pivot) * -scale : pivot * scale;
}
