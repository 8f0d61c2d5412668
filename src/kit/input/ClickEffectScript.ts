import { Script } from '#engine/Script';
import { ClickUtils } from './ClickUtils';

/** Makes a picture that serves as a button bounce once when the player presses the picture. */
export class ClickEffectScript extends Script {
  override onMouseDown(): void {
    ClickUtils.onClickScale(this.owner, 80, 0.8);
  }
}
