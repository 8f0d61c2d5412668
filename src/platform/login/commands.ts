import { AppFacade } from '#framework/facade/AppFacade';
import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { getOpenName } from '#framework/facade/VZNotifyName';
import { EVZWinType } from '#framework/jump/fnIds';
import { Global } from '#framework/util/Global';
import { GameMgr } from '../procedure/GameMgr';
import { GameProcedure } from '../procedure/GameProcedure';
import { LoadManager } from '../procedure/LoadManager';

/** The login window opens: once, at the end of the start-up. */
class QvLoginCmd implements Command {
  async execute(): Promise<void> {
    await LoadManager.it.preLoadUiJson();
    GameProcedure.initGame();
  }
}

/** Somebody wants the player back at the login. A true body keeps the platform's login. */
class QvLogoutCmd implements Command {
  execute({ body }: Notification): void {
    Global.isSdkLogin = false;
    GameMgr.it.forceExitGame(Boolean(body));
  }
}

export function registerLoginCommands(): void {
  AppFacade.it.registerCommand(getOpenName(EVZWinType.Login), QvLoginCmd);
  AppFacade.it.registerCommand(NotifyName.FORCE_EXIT_GAME, QvLogoutCmd);
}
