import { Script } from '#engine/Script';
import { ClickUtils } from './ClickUtils';

/** Bounce effect for pictures that scenes use as buttons. */
export class ClickEffectScript extends Script {
  override onMouseDown(): void {
    ClickUtils.onClickScale(this.owner, 80, 0.8);
  }
}
