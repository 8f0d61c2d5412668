import type { Texture } from 'pixi.js';
import { Node } from './Node';

/** A picture of what a node looked like. It needs nothing of what that was made of. */
export class NodeSnapshot extends Node {
  /** Whoever draws the game takes them; where nobody does, there is nothing to see. */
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
