import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';

const shown = new WeakMap<Node, string>();

/** Shows the light for a vehicle's echo, a bonus. `name` is the echo stage's `effName`; empty = no light. */
export function showEcho(panel: Node, name = ''): void {
  if (name === (shown.get(panel) ?? '')) return;
  shown.set(panel, name);
  panel.destroyChildren();
  if (!name) return;
  for (const isMirrored of [false, true]) {
    const side = panel.addChild(new Skeleton()).pos(isMirrored ? panel.width : 0, panel.height);
    side.scaleX = isMirrored ? -1 : 1;
    side.load(`spine/vehicleEchoEff/${name}.sk`);
  }
}
