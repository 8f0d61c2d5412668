import { Script } from '#engine/Script';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';

/** Enlarges the background picture of a view to fill tall screens. */
export class GroundScript extends Script {
  override onStart(): void {
    ScreenAdapter.adjustBigMap(this.owner);
  }
}
