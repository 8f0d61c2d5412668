import { Script } from '#engine/Script';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';

/** For the picture behind a screen: the tallest phones get it larger. */
export class GroundScript extends Script {
  override onStart(): void {
    ScreenAdapter.adjustBigMap(this.owner);
  }
}
