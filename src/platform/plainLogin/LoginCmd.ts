import { AppFacade } from '#framework/facade/AppFacade';
import { type Deferred, EventCenter } from '#framework/facade/EventCenter';
import type { Command, Notification } from '#framework/facade/Notification';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { EnterGame } from '../login/EnterGame';
import { askToReload, openGame } from '../login/openGame';
import { talk } from '../login/talk';
import { GameMgr } from '../procedure/GameMgr';
import type { LoginFlow } from '../procedure/GameProcedure';
import { LoadManager } from '../procedure/LoadManager';
import { SdkUtil } from '../sdk/SdkUtil';
import { LoginProxy } from './LoginProxy';

/** Loads the server list after the plain login, and enters the game when the player taps the start button. */
export class LoginCmd implements Command {
  static readonly names = [VZNotifyName.LoginAccountCmp, VZNotifyName.LoginGameServer];

  execute({ name }: Notification): void {
    void (name === VZNotifyName.LoginAccountCmp ? findServer() : enterServer());
  }
}

/** Resolves when the player has named the new role. */
let naming: Deferred<undefined> | null = null;

export const plainLoginFlow: LoginFlow = {
  async enterProcedure() {
    GameMgr.it.initGame();
    ViewMgr.it.push('LoginMainMediator');
    await LoginProxy.re.reqGameConfig();
    logIn();
  },

  /** Lets the player name the new role. */
  async makeRole() {
    // Cancel an earlier call that still waits for the role's name. Otherwise, both calls would continue.
    naming?.reject(new Error('role creation was started again'));
    naming = EventCenter.await(VZNotifyName.LoadingAgain, plainLoginFlow, () => true);
    ViewMgr.it.push('CreateRoleMediator');
    await naming.promise;
  },
};

function logIn(): void {
  SdkUtil.it.login((reply) => {
    const refusal = LoginProxy.re.setAccount(reply);
    if (refusal) talk.tip(refusal);
    else AppFacade.it.sendNotification(VZNotifyName.LoginAccountCmp);
  });
}

async function findServer(): Promise<void> {
  if (await LoginProxy.re.reqLists()) {
    AppFacade.it.sendNotification(VZNotifyName.ServerListReqCmp);
    return;
  }
  talk.ask({
    content: Language.p516,
    confirm: () => void findServer(),
    confirmTitle: Language.BtnText.Retry,
    cancel: logIn,
    cancelTitle: Language.BtnText.Back,
  });
}

async function enterServer(): Promise<void> {
  if (!(await LoginProxy.re.reqLoginCheck())) {
    talk.tip(Language.VZLang.a1);
    return;
  }
  try {
    await LoadManager.it.enterGameLoad(
      ({ value, request, finish }) => {
        AppFacade.it.sendNotification(VZNotifyName.LoadingProgress, 100 * value);
        if (request) void EnterGame.it.start();
        if (finish) openGame();
      },
      () => {},
    );
  } catch (error) {
    askToReload(error);
  }
}
