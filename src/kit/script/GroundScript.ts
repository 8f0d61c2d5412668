import { Script } from '#engine/Script';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';

/** Enlarges a background picture to fill tall screens. */
export class GroundScript extends Script {
  override onStart(): void {
    ScreenAdapter.adjustBigMap(this.owner);
  }
}
