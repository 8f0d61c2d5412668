import { clock } from '#engine/Clock';
import { GlowFilter } from '#engine/GlowFilter';
import { Script } from '#engine/Script';

const COLOUR = '#ffdd53';
const TIME = 2000;
const PULSES = 2;
const MAX_BLUR = 24;

/** Makes a node glow twice, to attract the player's attention. */
export class TwinkleGlowFilterScript extends Script {
  private readonly glow = new GlowFilter(COLOUR, 0);
  private start = 0;

  flush(): void {
    this.start = clock.now;
    clock.frameLoop(1, this, this.step);
    this.step();
  }

  private step(): void {
    const passed = (clock.now - this.start) / TIME;
    if (passed >= 1) {
      this.end();
      return;
    }
    const pulse = (passed * PULSES) % 1;
    this.glow.blur = MAX_BLUR * (1 - Math.abs(2 * pulse - 1));
    this.owner.filters = [this.glow];
  }

  private end(): void {
    clock.clear(this, this.step);
    this.owner.filters = [];
  }

  override onDestroy(): void {
    this.end();
    this.glow.destroy();
  }
}
