import { Node } from '#engine/Node';
import { NodeSnapshot } from '#engine/NodeSnapshot';
import { DressHelper } from './DressHelper';

/** Somebody dressed, in a box. Alive she moves; else a small picture stands there, and her clothes can be put away. */
export class PosedFigure extends Node {
  private readonly still = this.addChild(new NodeSnapshot());
  private model: Node | null = null;
  /** What stands there now. */
  private shown = '';

  constructor(box: Node) {
    super();
    box.addChild(this.size(box.width, box.height));
  }

  get isAlive(): boolean {
    return this.model !== null;
  }

  /** Ends when she stands there as she was asked to. `hide` leaves off what needs much room around her. */
  pose(clothes: readonly number[], isAlive: boolean, hide = false): Promise<void> {
    const wanted = `${isAlive} ${clothes}`;
    if (wanted === this.shown) return Promise.resolve();
    this.shown = wanted;
    return new Promise((done) => {
      const model = this.model ?? new Node().size(this.width, this.height);
      this.model = model;
      const stand = (): void => {
        done();
        if (this.destroyed || this.shown !== wanted) return;
        if (isAlive) this.addChild(model);
        else this.freeze(model);
        this.still.visible = !isAlive;
      };
      DressHelper.putModelWithClothes(model, clothes, stand, hide);
    });
  }

  /** Nobody stands there any more. */
  leave(): void {
    this.shown = '';
    this.still.visible = false;
    this.model?.destroy();
    this.model = null;
  }

  /** Whoever is still being dressed isn't among the children yet. */
  protected override onDestroy(): void {
    this.model?.destroy();
  }

  private freeze(model: Node): void {
    this.still.take(model);
    this.model = null;
    model.destroy();
  }
}
