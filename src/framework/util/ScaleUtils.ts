import type { Node } from '#engine/Node';
import { Timeline } from '#engine/Timeline';

const BEAT = 250;
const pulses = new WeakMap<Node, Timeline>();

/** `scale` starts a pulsing animation that invites the player to tap a node. `stopScale` ends the animation. */
export class ScaleUtils {
  static scale(node: Node, factor: number): void {
    ScaleUtils.stopScale(node);
    const size = (to: number): Record<string, number> => ({ scaleX: to, scaleY: to });
    const pulse = new Timeline().to(node, size(factor), BEAT).wait(BEAT).to(node, size(1), BEAT).wait(BEAT);
    pulses.set(node, pulse);
    pulse.play(true);
  }

  static stopScale(node: Node): void {
    pulses.get(node)?.destroy();
    pulses.delete(node);
    if (!node.destroyed) node.scale(1);
  }
}
