import { Container, Matrix } from 'pixi.js';
import { type Ease, ease } from './ease';
import type { Node } from './Node';
import { type Tween, tween } from './Tween';

type Values = Partial<Record<'x' | 'y' | 'scaleX' | 'scaleY' | 'rotation', number>>;

const REST = { x: 0, y: 0, scaleX: 1, scaleY: 1, rotation: 0 } as const;
const extra = new Matrix();

/** Visual movement of a node, such as a shake. Layout, coordinates and pointer input ignore it. */
export class Sway {
  x = 0;
  y = 0;
  scaleX = 1;
  scaleY = 1;
  /** Rotation in degrees. */
  rotation = 0;
  /** Centre of rotation and scaling, as a fraction of the node's size. */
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

  /**
   * Animates to the given values. All other values return to normal, so that an interrupted movement leaves no offset.
   */
  to(values: Values, ms: number, way: Ease = ease.quadOut, delay = 0): void {
    this.moving?.stop();
    this.moving = tween(this, { ...REST, ...values }, ms, { ease: way, delay, step: () => this.node.view._onUpdate() });
  }

  /** Starts at the given values and animates back to the normal state. */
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

/** PixiJS container of a node. Adds the node's `sway` to its transform. */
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

  /** Transform of the node without the movement of `sway`. */
  get place(): Matrix {
    this.updateLocalTransform();
    return this.sway ? this.still : this.localTransform;
  }
}
