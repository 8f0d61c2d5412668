import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { getRandomName } from '#data/player/randomName';
import { EventCenter } from '#framework/facade/EventCenter';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CreateRoleUI } from '#ui/platform/plainLogin/CreateRole';
import { platformHooks } from '../../hooks';
import { LoginGameProxy } from '../../login/LoginGameProxy';
import { GameMgr } from '../../procedure/GameMgr';
import { withTimeout } from '../../procedure/withTimeout';

/** Lets the player name the new role. */
export class CreateRoleMediator extends view(CreateRoleUI) {
  static override readonly NAME: string = 'CreateRoleMediator';

  protected override onInitUI(): void {
    const { btnRandom, btnEnter, roleName } = this.ui;
    const onRandomName = (): void => {
      roleName.text = getRandomName();
    };
    onRandomName();
    btnRandom.on('click', this, onRandomName);
    btnEnter.on('click', this, this.onEnterGame);
  }

  private onEnterGame(): void {
    const { btnEnter, roleName } = this.ui;
    const name = roleName.text.trim();
    if (!name) gameHooks.showTips(Language.VZLang.a7);
    else void submit(btnEnter, () => this.makeRole(name));
  }

  private async makeRole(name: string): Promise<void> {
    // The role already exists if an earlier attempt created it and only its name was refused.
    if (GlobalData.isNew) await registerRole();
    await PlayerProxy.re.playerRename(GlobalData.player.nickname, name);
    EventCenter.eventAll(VZNotifyName.LoadingAgain);
    this.destroy();
  }
}

/**
 * Creates the role. Reconnects first if the connection was lost, because the game doesn't reconnect automatically
 * before a role exists.
 */
async function registerRole(): Promise<void> {
  const { re } = LoginGameProxy;
  ViewMgr.it.showLoading(true);
  try {
    if (SocketMgr.it.netStatus !== ENetStatus.Open) {
      await GameMgr.it.connectNetWork();
      await withTimeout(re.sendPlayerLogin());
    }
    // Check `isNew` again: the login finds the role if an earlier attempt created it, but the response was lost.
    if (GlobalData.isNew) await withTimeout(re.sendPlayerReg(await platformHooks.inviter()));
  } catch (reason) {
    if (reason instanceof NetRefusal && reason.result !== 0) throw reason;
    SocketMgr.it.disconnect();
    gameHooks.showTips(Language.networkFailed);
    throw new NetRefusal();
  } finally {
    ViewMgr.it.showLoading(false);
  }
}
