import { EServerCommend } from '#framework/enums/servers';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { ServerItemUI } from '#ui/platform/login/ServerItem';
import { AccountManager } from '../AccountManager';
import type { ServerVO } from '../ServerVO';
import { serverStateIcon } from './serverStateIcon';

const EMBLEMS = ['flower', 'lantern', 'tea', 'fan', 'dress', 'ship'];

/** Entry of the server list: the server's name and state, and the level of the player's role on that server. */
export class ServerItem extends ServerItemUI {
  set dataSource(server: ServerVO) {
    const icon = serverStateIcon(server.state);
    const level = AccountManager.it.getLvByServerId(server.id);
    const isRecommended = server.commend === EServerCommend.Commend;
    this.imgEmblem.skin = `ui/kit/icon/${EMBLEMS[server.id % EMBLEMS.length]}.png`;
    this.labelName.text = server.getName();
    this.lbState.text = Language.ServerStateName[server.state] ?? '';
    this.lbLv.text = level > 0 ? level + Language.hx22 : '';
    this.imgState.visible = !!icon;
    if (icon) this.imgState.skin = icon;
    this.imgNew.visible = isRecommended || server.isNew;
    this.imgNew.skin = PathUtil.getServerIcon(isRecommended ? 'bq_jian' : 'bq_xin');
  }
}
