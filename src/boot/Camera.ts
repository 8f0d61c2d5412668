import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import type { Screen } from '#engine/Screen';
import { redrawTexts } from '#engine/text/redraw';
import { Driver } from './driver';

const FRAME_MS = 1000 / 60;
/**
 * Real time between two simulated frames. The clock runs faster than normal, but network events still get their turn.
 */
const PAUSE_MS = 4;
/** Game time for a view's opening animation. Not longer, because some views close automatically soon after. */
const ENTRANCE_MS = 400;

/**
 * Driver that takes screenshots. Renders only when a picture is requested, which keeps everything else fast. Game time
 * passes only while the driver waits, so that repeated screenshots look the same.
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

  /** Advances frames until everything has loaded: fonts report on the game's clock, which nothing else drives here. */
  override async settle(): Promise<void> {
    let isDone = false;
    const settled = super.settle().finally(() => {
      isDone = true;
    });
    while (!isDone) await this.nextFrame();
    await settled;
  }

  /** Takes a screenshot and returns it as the data URL of a PNG. */
  async picture(): Promise<string> {
    await this.advance(ENTRANCE_MS);
    // Texts request their fonts when they are drawn.
    redrawTexts();
    await this.settle();
    this.screen.render();
    return this.screen.renderer.canvas.toDataURL!();
  }
}
