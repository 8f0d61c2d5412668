import type { Node } from '#engine/Node';

/** Simplified copy of a node and its descendants. The benchmark draws it without the game's engine, to compare. */
export interface DrawnNode {
  kind: 'box' | 'picture' | 'grid' | 'shape' | 'text';
  x: number;
  y: number;
  width: number;
  height: number;
  text?: string;
  fontSize?: number;
  children: DrawnNode[];
}

export function toDrawnNode(node: Node): DrawnNode {
  const { x, y, width, height } = node;
  const box: DrawnNode = { kind: 'box', x, y, width, height, children: [] };
  if ('text' in node && 'fontSize' in node) {
    return { ...box, kind: 'text', text: String(node.text), fontSize: Number(node.fontSize) };
  }
  const children = new Set<unknown>(node.children.map(({ view }) => view));
  for (const leaf of node.view.children) {
    if (children.has(leaf)) continue;
    const kind = 'leftWidth' in leaf ? 'grid' : 'texture' in leaf ? 'picture' : 'shape';
    box.children.push({ kind, x: leaf.x, y: leaf.y, width, height, children: [] });
  }
  box.children.push(...node.children.map(toDrawnNode));
  return box;
}
