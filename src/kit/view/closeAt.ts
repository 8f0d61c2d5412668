import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { BaseMediator } from '#framework/view/BaseMediator';

/** Closes a dialog and shows a tip when its activity ends. Does nothing if the activity has already ended. */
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
