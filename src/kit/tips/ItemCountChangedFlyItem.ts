import { colour } from '#assets/art/tokens';
import { ItemVO } from '#data/item/ItemVO';
import { type Ease, ease } from '#engine/ease';
import { type Callback, call } from '#engine/Handler';
import type { Node, XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import { Second } from '#framework/constants';
import { MathUtil } from '#framework/util/MathUtil';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { ItemCountChangedFlyItemUI } from '#ui/kit/tips/ItemCountChangedFlyItem';

const MAX_FLIGHT_MS = 5000;
const RISE_MS = 700;

/**
 * Animated icon that shows how many units of an item the player gained or lost. Flies to a target, or rises and fades
 * out. Create a new one for each flight. Positions are in pixels of the top layer.
 */
export class ItemCountChangedFlyItem extends ItemCountChangedFlyItemUI {
  /** In pixels per second. */
  speed = 1000;
  /** Called with the item's id when the flight ends. */
  complete: Callback | null = null;
  private itemId = 0;

  constructor() {
    super();
    this.mouseEnabled = false;
    this.anchorX = 0.4;
    this.anchorY = 0.5;
  }

  /** Rises from a position and fades out. */
  flyAndFadeOut(itemId: number, amount: number, from: XY, delay = 0): void {
    this.setData(itemId, amount);
    this.start(from, delay, () =>
      this.move({ y: this.y - 250 }, 1000, ease.circIn, () =>
        this.move({ alpha: 0 }, 700, ease.quadOut, () => this.dispose()),
      ),
    );
  }

  /** Flies from the centre of the screen to the position `to`. */
  fly(itemId: number, amount: number, to: XY, delay = 0): void {
    this.setData(itemId, amount);
    this.scale(0.8);
    this.flyFrom(ScreenAdapter.centre, to, delay, delay > 0 ? 1000 : RISE_MS);
  }

  /** Rises a little, then flies to the target. The caller has to set the icon and the text before. */
  flyFrom(from: XY, to: XY, delay = 0, rise = RISE_MS): void {
    this.start(from, delay, () => this.move({ y: this.y - 70 }, rise, ease.linear, () => this.flyToTarget(to)));
  }

  /** Flies straight to the target. The icon is visible during the delay, unlike in the other flights. */
  flyDirectly(itemId: number, amount: number, from: XY, to: XY, container?: Node, delay = 0): void {
    this.setData(itemId, amount);
    this.start(from, delay, () => this.flyToTarget(to), container);
    this.visible = true;
  }

  /** Ends the flight at once and calls `complete`. */
  dispose(): void {
    if (this.destroyed) return;
    call(this.complete, this.itemId);
    this.destroy();
  }

  private setData(itemId: number, amount: number): void {
    const item = new ItemVO(itemId);
    this.itemId = itemId;
    this.imgItem.skin = item.type < 0 ? '' : item.getItemIcon();
    this.txtValue.text = (amount > 0 ? '+ ' : amount < 0 ? '- ' : '') + MathUtil.brief(Math.abs(amount));
    this.txtValue.color = amount > 0 ? colour.sun : amount < 0 ? colour.coral : colour.cream;
  }

  private start({ x, y }: XY, delay: number, fly: () => void, container: Node = LayerMgr.it.topLayer): void {
    container.addChild(this).pos(x, y);
    this.timer(delay + MAX_FLIGHT_MS, this.dispose);
    const depart = (): void => {
      this.visible = true;
      fly();
    };
    // Hide the icon during its delay: otherwise, several icons would overlap at the start position.
    this.visible = false;
    if (delay > 0) this.timer(delay, depart);
    else depart();
  }

  private flyToTarget(to: XY): void {
    const distance = Math.hypot(to.x - this.x, to.y - this.y);
    this.move({ x: to.x, y: to.y }, (distance / this.speed) * Second, ease.linear, () => this.dispose());
  }

  private move(to: Record<string, number>, ms: number, way: Ease, done: () => void): void {
    tween(this, to, ms, { ease: way, done });
  }
}
