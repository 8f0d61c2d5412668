import { AppFacade } from '#framework/facade/AppFacade';
import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { getOpenName } from '#framework/facade/VZNotifyName';
import { EVZWinType } from '#framework/jump/fnIds';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { Global } from '#framework/util/Global';
import { GameMgr } from '../procedure/GameMgr';
import { GameProcedure } from '../procedure/GameProcedure';
import { LoadManager } from '../procedure/LoadManager';
import { SdkUtils } from '../sdk/SdkUtils';
import { talk } from './talk';

/** Opens the login view at the end of the start-up. */
export class QvLoginCmd implements Command {
  async execute(): Promise<void> {
    try {
      await LoadManager.it.preLoadUiJson();
    } catch (reason) {
      GameLog.error(reason);
      talk.ask({
        content: Language.loadingFailed,
        confirm: () => void this.execute(),
        confirmTitle: Language.BtnText.Retry,
      });
      return;
    }
    GameProcedure.initGame();
  }
}

/**
 * Returns the player to the login view. If the notification's body is true, the player stays logged in on the platform.
 */
class QvLogoutCmd implements Command {
  execute({ body }: Notification): void {
    Global.isSwitch = true;
    GameMgr.it.forceExitGame(Boolean(body));
  }
}

/** Removes the start-up picture when the first view is visible. */
class FirstViewCmd implements Command {
  execute(): void {
    SdkUtils.removePreLoadingBg();
  }
}

export function registerLoginCommands(): void {
  AppFacade.it.registerCommand(getOpenName(EVZWinType.Login), QvLoginCmd);
  AppFacade.it.registerCommand(NotifyName.FORCE_EXIT_GAME, QvLogoutCmd);
  AppFacade.it.registerCommand(NotifyName.REMOVE_PRE_LOADING_BG, FirstViewCmd);
}
