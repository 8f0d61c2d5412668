import type { Node } from '#engine/Node';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';

interface Dialog {
  readonly ui: Node;
  destroy(): void;
}

/**
 * Closes a dialog at a server time from which on all that she could do there is refused. Whoever opens it later only looks
 * at it.
 */
export function closeAt(dialog: Dialog, end: number): void {
  if (TimerUtils.serverTime >= end) return;
  countdown(
    dialog.ui,
    end,
    () => {},
    () => dialog.destroy(),
  );
}
