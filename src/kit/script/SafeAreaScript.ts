import { Script } from '#engine/Script';
import { safeArea } from '#framework/view/safeArea';

/** Keeps a control clear of what the device covers. */
export class SafeAreaScript extends Script {
  /** The notch, the host's own button, both of them, or the bar at the bottom. */
  side: 'top' | 'ctrlBtn' | 'both' | 'bottom' = 'top';

  override onStart(): void {
    const { owner, side } = this;
    const { top, ctrlBtn, bottom } = safeArea;
    if (side === 'bottom') owner.bottom = (owner.bottom || 0) + bottom;
    else owner.top = (owner.top || 0) + { top, ctrlBtn, both: top + ctrlBtn }[side];
  }
}
