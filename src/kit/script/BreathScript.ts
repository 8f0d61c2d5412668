import { ease } from '#engine/ease';
import { Script } from '#engine/Script';

/** Pulses the size of a node to draw attention to it. */
export class BreathScript extends Script {
  grows = 0.1;
  ms = 500;
  private isLarge = false;

  override onStart(): void {
    const { owner, ms } = this;
    owner.timerLoop(ms, () => {
      this.isLarge = !this.isLarge;
      const scale = this.isLarge ? 1 + this.grows : 1;
      owner.sway.to({ scaleX: scale, scaleY: scale }, ms, ease.quadInOut);
    });
  }
}
