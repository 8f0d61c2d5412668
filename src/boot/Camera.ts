import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import type { Screen } from '#engine/Screen';
import { redrawTexts } from '#engine/text/redraw';
import { Driver } from './driver';

const FRAME_MS = 1000 / 60;
/** Time runs faster than in life, but leaves the network its turn. */
const PAUSE_MS = 4;
/** For what moves when a view opens; some views close themselves soon after. */
const ENTRANCE_MS = 400;

/**
 * Draws nothing before a picture is asked for, which makes everything else quick. Time passes only while the driver
 * waits, so that two pictures of the same thing are alike.
 */
export class Camera extends Driver {
  constructor(private readonly screen: Screen) {
    super(async () => {
      await loader.idle();
      clock.step(FRAME_MS);
      await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    });
    screen.stop();
  }

  /** Letters arrive with the frames, which nobody else draws here. */
  override async settle(): Promise<void> {
    let isDone = false;
    const settled = super.settle().finally(() => {
      isDone = true;
    });
    while (!isDone) await this.nextFrame();
    await settled;
  }

  /** What the player would see now, as the address of a PNG file. */
  async picture(): Promise<string> {
    await this.advance(ENTRANCE_MS);
    // Texts ask for their letters when they are drawn.
    redrawTexts();
    await this.settle();
    this.screen.render();
    return this.screen.renderer.canvas.toDataURL!();
  }
}
