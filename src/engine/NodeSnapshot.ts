import type { Texture } from 'pixi.js';
import { Node } from './Node';

/** Picture of another node at the time of `take`. Stays valid when that node changes or is destroyed. */
export class NodeSnapshot extends Node {
  /** Renders a node to a texture. Set by `Screen`; without one, as in tests, the snapshot is empty. */
  static draw: (node: Node) => Texture | null = () => null;
  private taken: Texture | null = null;

  take(node: Node): void {
    const old = this.taken;
    this.taken = NodeSnapshot.draw(node);
    this.picture(this.taken);
    old?.destroy(true);
  }

  protected override onDestroy(): void {
    this.taken?.destroy(true);
  }
}
