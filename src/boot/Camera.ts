import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import type { Screen } from '#engine/Screen';
import { redrawTexts } from '#engine/text/redraw';
import { gameHooks } from '#framework/hooks';
import { Driver } from './driver';

const FRAME_MS = 1000 / 60;
/**
 * Real time in milliseconds between two simulated frames. Gives network events time to arrive, although the simulated
 * clock runs faster than normal.
 */
const FRAME_PAUSE_MS = 4;
/**
 * Game time in milliseconds before each screenshot, so that a view's opening animation can end. Not longer, because
 * some views close automatically soon after.
 */
const OPENING_MS = 400;

/** Driver for screenshots. Game time passes only while the driver waits, so that repeated screenshots look the same. */
export class Camera extends Driver {
  constructor(private readonly screen: Screen) {
    super(async () => {
      await loader.idle();
      clock.step(FRAME_MS);
      await new Promise((resolve) => setTimeout(resolve, FRAME_PAUSE_MS));
    });
    screen.stop();
  }

  /** Waits until everything has loaded. Advances the game's clock, because fonts can't finish loading without it. */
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
    const { isGuided } = gameHooks;
    // Keep dialogs from opening by themselves, such as a red packet rain over the main city.
    gameHooks.isGuided = () => true;
    await this.advance(OPENING_MS);
    // Draw all texts now, since a font only starts to load when a text needs it.
    redrawTexts();
    await this.settle();
    gameHooks.isGuided = isGuided;
    this.screen.render();
    return this.screen.renderer.canvas.toDataURL!();
  }
}
