import { Script } from '#engine/Script';

/** Scales a node down if it is higher than its parent, for example on short screens. */
export class FitScript extends Script {
  override onStart(): void {
    for (const node of [this.owner, this.owner.parent!]) node.on('resize', this, this.fit);
    this.fit();
  }

  private fit(): void {
    const { owner } = this;
    owner.scale(Math.min(1, owner.parent!.height / owner.height));
  }
}
