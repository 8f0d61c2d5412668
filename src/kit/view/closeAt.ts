import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { BaseMediator } from '#framework/view/BaseMediator';

/**
 * Closes a dialog, and says why, at a server time from which on all that she could do there is refused. Whoever opens it
 * later only looks at it.
 */
export function closeAt(dialog: BaseMediator, end: number): void {
  if (TimerUtils.serverTime >= end) return;
  countdown(
    dialog.ui,
    end,
    () => {},
    () => {
      gameHooks.showTips(Language.p181);
      dialog.destroy();
    },
  );
}
