import { hooks } from './hooks';
import type { Node } from './Node';
import type { PointerEvent } from './Stage';

/** Component that adds behaviour to a node. Enabled while the node is on the stage, destroyed together with it. */
export class Script {
  owner!: Node;
  enabled = false;
  private started = false;

  onAwake(): void {}
  /** Called once, before the first `onEnable`. */
  onStart(): void {}
  onEnable(): void {}
  onDisable(): void {}
  onDestroy(): void {}
  onMouseDown?(event: PointerEvent): void;
  onMouseUp?(event: PointerEvent): void;
  onMouseOut?(event: PointerEvent): void;
  onClick?(event: PointerEvent): void;

  attach(owner: Node): void {
    this.owner = owner;
    if (this.onMouseDown) owner.on('mousedown', this, this.onMouseDown);
    if (this.onMouseUp) owner.on('mouseup', this, this.onMouseUp);
    if (this.onMouseOut) owner.on('mouseout', this, this.onMouseOut);
    if (this.onClick) owner.on('click', this, this.onClick);
    this.onAwake();
    this.setEnabled(owner.isOnStage);
  }

  setEnabled(on: boolean): void {
    if (on === this.enabled) return;
    this.enabled = on;
    if (!on) {
      this.onDisable();
      return;
    }
    if (!this.started) {
      this.started = true;
      this.onStart();
    }
    this.onEnable();
  }

  detach(): void {
    this.setEnabled(false);
    this.owner.offAllCaller(this);
    this.onDestroy();
    hooks.ended(this);
  }
}
