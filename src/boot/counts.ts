import { clock } from '#engine/Clock';
import type { Dispatcher } from '#engine/Dispatcher';
import { loader } from '#engine/load/Loader';
import { type Node, nodeCount } from '#engine/Node';
import { stage } from '#engine/Stage';
import { tweenCount } from '#engine/Tween';
import { textTileCount } from '#engine/text/TextPage';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';

/** What a view that closed may leave nothing of. */
export interface Counts {
  nodes: number;
  listeners: number;
  timers: number;
  tweens: number;
  textures: number;
}

export function counts(): Counts {
  return {
    nodes: nodeCount(),
    listeners: listenersIn([AppFacade.dsp, EventCenter.ED, loader, ...nodesFrom(stage)]),
    timers: clock.count + clock.late.count + clock.real.count,
    tweens: tweenCount(),
    textures: loader.paths.length + textTileCount(),
  };
}

const listenersIn = (dispatchers: readonly Dispatcher[]): number =>
  dispatchers.reduce((sum, { listenerCount }) => sum + listenerCount, 0);

const nodesFrom = (node: Node): Node[] => [node, ...node.children.flatMap(nodesFrom)];

/** What is drawn for a node, so that a bare page can draw the same. */
export interface Drawn {
  kind: 'box' | 'picture' | 'grid' | 'shape' | 'text';
  x: number;
  y: number;
  width: number;
  height: number;
  text?: string;
  fontSize?: number;
  children: Drawn[];
}

export function drawn(node: Node): Drawn {
  const { x, y, width, height } = node;
  const box: Drawn = { kind: 'box', x, y, width, height, children: [] };
  if ('text' in node && 'fontSize' in node) {
    return { ...box, kind: 'text', text: String(node.text), fontSize: Number(node.fontSize) };
  }
  const children = new Set<unknown>(node.children.map(({ view }) => view));
  for (const leaf of node.view.children) {
    if (children.has(leaf)) continue;
    const kind = 'leftWidth' in leaf ? 'grid' : 'texture' in leaf ? 'picture' : 'shape';
    box.children.push({ kind, x: leaf.x, y: leaf.y, width, height, children: [] });
  }
  box.children.push(...node.children.map(drawn));
  return box;
}
