import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { AccountManager } from '#platform/login/AccountManager';
import { CmdCode } from '#protocol/codes';
import type { CmdOtherBuildInfoRspMsg, CmdOtherHomeInfoRspMsg, CmdOtherPlayerDescVO } from '#protocol/net';

declare module '#framework/facade/Bodies' {
  interface Bodies {
    [CmdCode.OtherPlayerDesc]: readonly [info: CmdOtherPlayerDescVO | null, isLocal: boolean];
  }
}

/** Somebody's shops, and whose they are: gifts go there. */
export type OtherShops = CmdOtherBuildInfoRspMsg & { readonly playerId: number };

/** What can be asked about other people. Somebody of another server is asked for there; her answer is told alike. */
export class FriendProxy extends BaseProxy {
  static override readonly NAME: string = 'FriendProxy';

  static get re(): FriendProxy {
    return proxyOf(this);
  }

  /** Nobody has an id of 0 or less. */
  async sendOtherPlayerDesc(playerId: number, serverId = 0): Promise<CmdOtherPlayerDescVO | null> {
    if (playerId <= 0) return null;
    const isLocal = isNear(serverId);
    const { info } = await (isLocal
      ? SocketMgr.it.send(CmdCode.OtherPlayerDesc, { playerId })
      : SocketMgr.it.send(CmdCode.RemoteOtherPlayerDesc, { playerId, serverId }));
    AppFacade.it.tell(CmdCode.OtherPlayerDesc, [info, isLocal]);
    return info;
  }

  sendOtherHomeInfo(playerId: number, serverId = 0): Promise<CmdOtherHomeInfoRspMsg> {
    return isNear(serverId)
      ? request(CmdCode.OtherHomeInfo, { playerId })
      : request(CmdCode.RemoteOtherHomeInfo, { playerId, serverId }, (answer) =>
          AppFacade.it.tell(CmdCode.OtherHomeInfo, answer),
        );
  }

  async sendOtherBuildInfo(playerId: number, serverId = 0): Promise<OtherShops> {
    const shops = await (isNear(serverId)
      ? request(CmdCode.OtherBuildInfo, { playerId })
      : request(CmdCode.RemoteOtherBuildInfo, { playerId, serverId }, (answer) =>
          AppFacade.it.tell(CmdCode.OtherBuildInfo, answer),
        ));
    return Object.assign(shops, { playerId });
  }
}

const isNear = (serverId: number): boolean => !serverId || serverId === AccountManager.it.getLoginServer()?.id;
