import { Script } from '#engine/Script';
import { ClickUtils } from './ClickUtils';

/** Scenes give it to pictures that are buttons: they bounce when pressed. */
export class ClickEffectScript extends Script {
  override onMouseDown(): void {
    ClickUtils.onClickScale(this.owner, 80, 0.8);
  }
}
