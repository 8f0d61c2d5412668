/*
 * Shrinks a control to 90% on press and restores its exact position and scale on release.
 */
import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import { shrunkTransform } from './ClickUtils';

class Press extends Script {
  private rest: (() => void) | null = null;

  override onMouseDown(): void {
    // A second press without a release would otherwise save the shrunk state as the resting one,
    // and 0.9 would become 0.81.
    if (this.rest) return;
    const { owner } = this;
    const { scaleX, scaleY, x, y } = owner;
    this.rest = () => Object.assign(owner, { scaleX, scaleY, x, y });
    Object.assign(owner, shrunkTransform(owner, 0.9));
  }

  override onMouseUp(): void {
    this.rest?.();
    this.rest = null;
  }

  override onMouseOut(): void {
    this.onMouseUp();
  }

  /**
   * A control disabled while pressed would otherwise stay small.
   */
  override onDisable(): void {
    this.onMouseUp();
  }
}

/** Keeps a control slightly smaller while it is pressed. For a single bounce, use `ClickEffectScript`. */
export const ClickEffect = {
  register(node: Node): void {
    node.addScript(Press);
  },
};
