import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { request } from '#framework/net/request';
import { AccountManager } from '#platform/login/AccountManager';
import { CmdCode } from '#protocol/codes';
import type { CmdOtherHomeInfoRspMsg } from '#protocol/net';

/** What can be asked about other people. */
export class FriendProxy extends BaseProxy {
  static override readonly NAME: string = 'FriendProxy';

  static get re(): FriendProxy {
    return proxyOf(this);
  }

  /** Somebody of another server is asked for there; her answer is told alike. */
  sendOtherHomeInfo(playerId: number, serverId = 0): Promise<CmdOtherHomeInfoRspMsg> {
    const isNear = !serverId || serverId === AccountManager.it.getLoginServer()?.id;
    return isNear
      ? request(CmdCode.OtherHomeInfo, { playerId })
      : request(CmdCode.RemoteOtherHomeInfo, { playerId, serverId }, (answer) =>
          AppFacade.it.tell(CmdCode.OtherHomeInfo, answer),
        );
  }
}
