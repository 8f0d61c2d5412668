import type { Ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';

/** Animates properties of a node. The promise never settles if the node is destroyed before the end. */
export const animateNode = (node: Node, to: Readonly<Record<string, number>>, ms: number, ease?: Ease): Promise<void> =>
  new Promise((done) => tween(node, to, ms, { done, ...(ease && { ease }) }));

/** Waits for `ms` milliseconds. Never resolves if the node is destroyed before. */
export const waitMs = (node: Node, ms: number): Promise<void> => new Promise((done) => node.timer(ms, () => done()));

/** Parses an animation such as "4_120_-60_150": the kind (4), then up to three parameters that depend on the kind. */
export function parseMove(text: string): [kind: number, a: number, b: number, c: number] {
  const [kind = 0, a = 0, b = 0, c = 0] = text.split('_').map(Number);
  return [kind, a, b, c];
}
