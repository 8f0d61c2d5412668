import { Script } from '#engine/Script';
import { safeArea } from '#framework/view/safeArea';

/** Keeps a control clear of what the device covers. */
export class SafeAreaScript extends Script {
  /** The notch, the host's own button, or both of them. */
  side: 'top' | 'ctrlBtn' | 'both' = 'top';

  override onStart(): void {
    const { owner, side } = this;
    const { top, ctrlBtn } = safeArea;
    owner.top = (owner.top || 0) + { top, ctrlBtn, both: top + ctrlBtn }[side];
  }
}
