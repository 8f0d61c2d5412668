import type { Texture } from 'pixi.js';
import { Node } from './Node';

/** Shows what another node looked like when `take` was called, even after that node has changed or was destroyed. */
export class NodeSnapshot extends Node {
  /** Renders a node to a texture. `Screen` sets this function. Without a screen, as in tests, snapshots are empty. */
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
