import type { Ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';

/** What is destroyed meanwhile never arrives: whoever waits for it is forgotten with it. */
export const moved = (node: Node, to: Readonly<Record<string, number>>, ms: number, ease?: Ease): Promise<void> =>
  new Promise((done) => tween(node, to, ms, { done, ...(ease && { ease }) }));

export const waited = (node: Node, ms: number): Promise<void> => new Promise((done) => node.timer(ms, () => done()));

/** "4_120_-60_150" as its kind and its numbers. */
export function readMove(text: string): [kind: number, a: number, b: number, c: number] {
  const [kind = 0, a = 0, b = 0, c = 0] = text.split('_').map(Number);
  return [kind, a, b, c];
}
