import { Script } from '#engine/Script';

/** Draws something smaller where its parent is too low for it: short screens show all of it, too. */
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
