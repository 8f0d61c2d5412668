import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ServerListViewUI } from '#ui/platform/login/ServerListView';
import { AccountManager } from '../AccountManager';
import type { ServerVO } from '../ServerVO';
import { talk } from '../talk';

/**
 * Index of the group of recommended servers, which is selected at first. Group 0 contains the servers on which the
 * player has a role.
 */
const RECOMMENDED_GROUP = 1;

/** Lets the player choose the game server. */
export class ServerListView extends view(ServerListViewUI) {
  protected override onInitUI(): void {
    const { listServerItem, listServer, lableTips } = this.ui;
    lableTips.text = Language.xf65;
    listServerItem.selectEnable = true;
    listServerItem.selectHandler = (index: number) => this.showGroup(index);
    listServerItem.array = AccountManager.it.getServerName();
    listServerItem.selectedIndex = RECOMMENDED_GROUP;
    listServer.tapHandler = (server) => this.choose(server);
  }

  private showGroup(index: number): void {
    const { listServerItem, listServer, imageTips } = this.ui;
    const servers = AccountManager.it.getVerServerList(listServerItem.getItem(index) ?? '');
    listServer.array = servers.filter((server) => AccountManager.it.isServerShow(server));
    listServer.startIndex = 0;
    imageTips.visible = listServer.length === 0;
  }

  private choose(server: ServerVO): void {
    if (!AccountManager.it.isServerEnable(server)) {
      talk.tip(server.warning || Language.p511);
      return;
    }
    AccountManager.it.setLoginServer(server);
    this.destroy();
    AppFacade.it.sendNotification(NotifyName.ON_REFRESH_CHAPTER);
  }
}
