import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import { ColorConsts } from '../enums/colours';

const qualityColours = ['#ffffff', '#77f37b', '#73b4f5', '#c07ff5', '#fea74a', '#f94f4f'];
const rankColours = [ColorConsts.YELLOW3, ColorConsts.PURPLE3, ColorConsts.QUALITY_BLUE];
const SHAKE_REACH = 10;
const SHAKE_TIME = 240;

let lastId = 0;
let shaken: { node: Node; x: number; y: number } | null = null;
let held: { owner: unknown; tick: () => void } | null = null;

export class Utils {
  /** Returns a new id, unique until the page reloads. */
  static getID(): number {
    return ++lastId;
  }

  static sleep(ms: number, owner: unknown): Promise<void> {
    return new Promise((resolve) => clock.once(ms, owner, resolve, [], false));
  }

  /** Text colour for an item's quality, light enough for text on pictures. Quality 1 is white. */
  static getItemColor(order: number): string | undefined {
    return qualityColours[order - 1];
  }

  static getColorOfRank(rank: number): string {
    return rankColours[rank - 1] ?? ColorConsts.YELLOW5;
  }

  /** Converts a node's position to the coordinates of `target`. */
  static transLocalPoint(node: Node, target: Node): XY {
    const at = node.parent ? node.parent.localToGlobal({ x: node.x, y: node.y }) : { x: node.x, y: node.y };
    return target.globalToLocal(at);
  }

  /**
   * Repeats a callback while a button is held, faster and faster. Stops when `stopFuncTick` is called or the owner is
   * destroyed.
   */
  static startFuncTick(owner: unknown, call: () => void): void {
    Utils.stopFuncTick();
    let count = 0;
    const tick = (): void => {
      count++;
      call.call(owner);
      if (held?.tick === tick) clock.frameOnce(count < 10 ? 10 : count < 20 ? 5 : 1, owner, tick);
    };
    held = { owner, tick };
    clock.frameOnce(10, owner, tick);
  }

  static stopFuncTick(): void {
    if (held) clock.clear(held.owner, held.tick);
    held = null;
  }

  /** Shakes a node for a moment, then restores its position. Does nothing while another node is shaking. */
  static shake(node: Node): void {
    if (shaken) return;
    shaken = { node, x: node.x, y: node.y };
    clock.frameLoop(1, Utils, Utils.jolt);
    clock.once(SHAKE_TIME, Utils, Utils.stopShake);
  }

  static stopShake(): void {
    if (shaken && !shaken.node.destroyed) shaken.node.pos(shaken.x, shaken.y);
    shaken = null;
    clock.clearAll(Utils);
  }

  private static jolt(): void {
    if (!shaken || shaken.node.destroyed) return;
    const offset = (): number => (Math.random() * 2 - 1) * SHAKE_REACH;
    shaken.node.pos(shaken.x + offset(), shaken.y + offset());
  }
}
