import { Container, Matrix } from 'pixi.js';
import { type Ease, ease } from './ease';
import type { Node } from './Node';
import { type Tween, tween } from './Tween';

type Values = Partial<Record<'x' | 'y' | 'scaleX' | 'scaleY' | 'rotation', number>>;

const REST = { x: 0, y: 0, scaleX: 1, scaleY: 1, rotation: 0 } as const;
const extra = new Matrix();

/**
 * Movement for the eye alone. It comes on top of a node's own place and shape; layouts, points and taps know nothing of
 * it. So things can give way under a finger, drop in or swing whatever else happens to them.
 */
export class Sway {
  x = 0;
  y = 0;
  scaleX = 1;
  scaleY = 1;
  /** Degrees. */
  rotation = 0;
  /** What it turns and grows around, as a share of the node's size. */
  anchorX = 0.5;
  anchorY = 0.5;
  private moving: Tween | null = null;

  constructor(private readonly node: Node) {}

  get destroyed(): boolean {
    return this.node.destroyed;
  }

  set(values: Values): this {
    this.moving?.stop();
    Object.assign(this, values);
    this.node.view._onUpdate();
    return this;
  }

  /** All else comes to rest, so that nothing stays where another movement was cut short. */
  to(values: Values, ms: number, way: Ease = ease.quadOut, delay = 0): void {
    this.moving?.stop();
    this.moving = tween(this, { ...REST, ...values }, ms, { ease: way, delay, step: () => this.node.view._onUpdate() });
  }

  /** Starts at these values and comes to rest. */
  from(values: Values, ms: number, way: Ease = ease.quadOut, delay = 0): void {
    this.set({ ...REST, ...values }).to(REST, ms, way, delay);
  }

  addTo(matrix: Matrix): void {
    const [x, y] = [this.node.width * this.anchorX, this.node.height * this.anchorY];
    extra.identity().translate(-x, -y).scale(this.scaleX, this.scaleY);
    extra.rotate((this.rotation * Math.PI) / 180).translate(x + this.x, y + this.y);
    matrix.append(extra);
  }
}

/** The container of a node. */
export class NodeView extends Container {
  sway: Sway | null = null;
  private readonly still = new Matrix();
  private placed = -1;

  override updateLocalTransform(): void {
    const isNew = this.placed !== this._didContainerChangeTick;
    this.placed = this._didContainerChangeTick;
    super.updateLocalTransform();
    if (!isNew || !this.sway) return;
    this.still.copyFrom(this.localTransform);
    this.sway.addTo(this.localTransform);
  }

  /** Where it is, without its sway. */
  get place(): Matrix {
    this.updateLocalTransform();
    return this.sway ? this.still : this.localTransform;
  }
}
