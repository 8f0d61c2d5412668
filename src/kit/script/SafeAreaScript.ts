import { Script } from '#engine/Script';
import { safeArea } from '#framework/view/safeArea';

/** Moves a control down, out of the areas that the device or the host covers. */
export class SafeAreaScript extends Script {
  /** Area to avoid: the notch, the buttons of the mini-game host, or both. */
  side: 'top' | 'ctrlBtn' | 'both' = 'top';

  override onStart(): void {
    const { owner, side } = this;
    const { top, ctrlBtn } = safeArea;
    owner.top = (owner.top || 0) + { top, ctrlBtn, both: top + ctrlBtn }[side];
  }
}
