import { tween } from '#engine/Tween';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { LoginMainUI } from '#ui/platform/plainLogin/LoginMain';
import { AccountManager } from '../../login/AccountManager';

const MOVE = 100;

/** First view of the plain login: the chosen server, the start button and the loading progress. */
export class LoginMainMediator extends view(LoginMainUI) {
  static override readonly NAME: string = 'LoginMainMediator';

  protected override listens(): EventHandlers {
    return {
      [VZNotifyName.ServerListReqCmp]: this.showServer,
      [NotifyName.ON_REFRESH_CHAPTER]: this.showServer,
      [VZNotifyName.LoadingProgress]: this.showProgress,
    };
  }

  protected override onInitUI(): void {
    const { btnStart, imgServer } = this.ui;
    this.sendNotification(NotifyName.REMOVE_PRE_LOADING_BG);
    imgServer.on('click', this, () => pushView(imgServer, 'ServerListView'));
    btnStart.on('click', this, () => this.sendNotification(VZNotifyName.LoginGameServer));
  }

  protected override updateUI(): void {
    this.showLoadingBar(false);
    this.showServer();
  }

  private showServer(): void {
    const { btnStart, imgServer, serverName, serverStatus } = this.ui;
    const server = AccountManager.it.getLoginServer();
    btnStart.disabled = !server;
    imgServer.mouseEnabled = !!server;
    serverName.text = server?.getName() ?? '服务器列表获取中...';
    serverStatus.text = server?.isNew ? Language.ServerStatusName[server.newStatus]! : '';
  }

  private showLoadingBar(on: boolean): void {
    const { imgServer, btnStart, pbLoading } = this.ui;
    pbLoading.visible = on;
    imgServer.visible = btnStart.visible = !on;
  }

  private showProgress(percent: number): void {
    const { pbLoading } = this.ui;
    this.showLoadingBar(true);
    tween(pbLoading, { value: percent / 100 }, MOVE, { replace: true });
  }
}
