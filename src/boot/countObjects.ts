import { clock } from '#engine/Clock';
import type { Dispatcher } from '#engine/Dispatcher';
import { loader } from '#engine/load/Loader';
import { type Node, nodeCount } from '#engine/Node';
import { stage } from '#engine/Stage';
import { tweenCount } from '#engine/Tween';
import { textTileCount } from '#engine/text/TextPage';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';

/** Numbers of live engine objects, to find memory leaks: they must not grow when views open and close. */
export interface ObjectCounts {
  nodes: number;
  listeners: number;
  timers: number;
  tweens: number;
  textures: number;
}

export function countObjects(): ObjectCounts {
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
