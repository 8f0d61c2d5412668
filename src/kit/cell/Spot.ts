import { GlowFilter } from '#engine/GlowFilter';
import { SpotUI } from '#ui/frame/spot';

const GLOW = { colour: '#ffdfa2', blur: 40 };

/** A place on a picture: it lights up under the finger, and says why it is closed. */
export class Spot extends SpotUI {
  override $varName = 'Spot';
  private glow: GlowFilter | null = null;

  constructor() {
    super();
    this.on('mousedown', this, this.press);
    for (const type of ['mouseup', 'mouseout']) this.on(type, this, this.release);
  }

  /** The reason stands over the door; with nothing there, the place is open. */
  set closed(reason: string) {
    this.imgClosed.visible = reason !== '';
    this.lbClosed.text = reason;
  }

  private press(): void {
    this.release();
    this.glow = new GlowFilter(GLOW.colour, GLOW.blur);
    this.imgSpot.filters = [this.glow];
  }

  private release(): void {
    if (!this.glow) return;
    this.imgSpot.filters = [];
    this.glow.destroy();
    this.glow = null;
  }

  protected override onDestroy(): void {
    this.glow?.destroy();
  }
}
