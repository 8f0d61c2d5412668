import type { Node } from './Node';

/** Distances in pixels to the parent's edges and offsets from its centre. NaN if the node isn't anchored there. */
export interface Edges {
  top: number;
  bottom: number;
  left: number;
  right: number;
  centerX: number;
  centerY: number;
}

/** Creates edges that aren't set yet: `NaN` stands for "not set". */
export const createEdges = (): Edges => ({
  top: Number.NaN,
  bottom: Number.NaN,
  left: Number.NaN,
  right: Number.NaN,
  centerX: Number.NaN,
  centerY: Number.NaN,
});

const isSet = (value: number): boolean => !Number.isNaN(value);

const hasHorizontalEdge = (e: Edges): boolean => isSet(e.left) || isSet(e.right) || isSet(e.centerX);
const hasVerticalEdge = (e: Edges): boolean => isSet(e.top) || isSet(e.bottom) || isSet(e.centerY);

/** Size that a parent needs to contain a child. Returns 0 for a child that stretches with the parent. */
export function requiredSize(near: number, far: number, center: number, at: number, size: number): number {
  if (isSet(near) && isSet(far)) return 0;
  if (isSet(far)) return size + far;
  return isSet(center) ? size : at + size;
}

/** Positions a node by its distances to the parent's edges. Two opposite distances also set the node's size. */
export function applyEdges(node: Node, edges: Edges, parent: Node): void {
  const { left, right, top, bottom, centerX, centerY } = edges;
  if (hasHorizontalEdge(edges) && parent.line !== 'row') {
    const room = parent.width;
    if (isSet(left) && isSet(right)) node.stretch(Math.max(0, room - left - right) / (Math.abs(node.scaleX) || 1));
    const start = isSet(left) ? left : place(room, node.displayWidth, right, centerX);
    node.x = start + offset(node.width, node.pivotX, node.scaleX);
  }
  if (hasVerticalEdge(edges) && parent.line !== 'column') {
    const room = parent.height;
    if (isSet(top) && isSet(bottom)) node.height = Math.max(0, room - top - bottom) / (Math.abs(node.scaleY) || 1);
    const start = isSet(top) ? top : place(room, node.displayHeight, bottom, centerY);
    node.y = start + offset(node.height, node.pivotY, node.scaleY);
  }
}

function place(room: number, size: number, end: number, center: number): number {
  return isSet(end) ? room - size - end : (room - size) / 2 + center;
}

/** Distance from a node's left or top edge to its pivot, in the parent's coordinates. */
function offset(size: number, pivot: number, scale: number): number {
  return scale < 0 ? (size - pivot) * -scale : pivot * scale;
}
