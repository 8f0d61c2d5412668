import { Script } from '#engine/Script';
import { ClickUtils } from './ClickUtils';

/** Plays a bounce effect on tapped pictures. Used for pictures that serve as buttons. */
export class ClickEffectScript extends Script {
  override onMouseDown(): void {
    ClickUtils.onClickScale(this.owner, 80, 0.8);
  }
}
