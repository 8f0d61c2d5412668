import { Node } from '#engine/Node';
import { NodeSnapshot } from '#engine/NodeSnapshot';
import { stage } from '#engine/Stage';
import { DressHelper } from './DressHelper';

/** Figure in an outfit, either animated or as a still picture, which needs less memory. */
export class PosedFigure extends Node {
  private readonly still = this.addChild(new NodeSnapshot());
  private model: Node | null = null;
  /** Pose and clothes from the last call of `pose`, to detect repeated calls. Empty if no figure is shown. */
  private shown = '';
  private repeatPose = (): void => {};

  constructor(box: Node) {
    super();
    box.addChild(this.size(box.width, box.height));
    stage.on('picturesrestored', this, this.restoreStill);
  }

  get isAlive(): boolean {
    return this.model !== null;
  }

  /**
   * Shows the figure in these clothes, either animated (`isAlive`) or as a still picture. Resolves when the figure is
   * dressed. `hide` leaves out clothes that need much space, such as handheld items and trains.
   */
  pose(clothes: readonly number[], isAlive: boolean, hide = false): Promise<void> {
    const wanted = `${isAlive} ${clothes}`;
    if (wanted === this.shown) return Promise.resolve();
    this.shown = wanted;
    this.repeatPose = () => void this.pose(clothes, isAlive, hide);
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

  /** Removes the figure until the next call of `pose`. */
  leave(): void {
    this.shown = '';
    this.still.visible = false;
    this.model?.destroy();
    this.model = null;
  }

  /** Also destroy a model that is still being dressed: it isn't a child of this node yet. */
  protected override onDestroy(): void {
    stage.offAllCaller(this);
    this.model?.destroy();
  }

  /** Draws a still picture again, because the GPU has lost it. */
  private restoreStill(): void {
    if (!this.shown || this.isAlive) return;
    this.shown = '';
    this.repeatPose();
  }

  private freeze(model: Node): void {
    this.still.take(model);
    this.model = null;
    model.destroy();
  }
}
