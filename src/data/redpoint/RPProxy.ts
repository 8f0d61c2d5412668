import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { SocketMgr } from '#framework/net/SocketMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdRedPointType } from '#protocol/net';

/** Badges that the server decides. */
export class RPProxy extends BaseProxy {
  static override readonly NAME: string = 'RPProxy';

  static get re(): RPProxy {
    return proxyOf(this);
  }

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.RedPointChangeBc, this, (change) =>
      AppFacade.it.sendNotification(CmdCode.RedPointChangeBc, change),
    );
  }

  async sendRedPointList(): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.RedPointList);
    AppFacade.it.sendNotification(CmdCode.RedPointList, answer);
  }

  async sendRedPointListByType(types: CmdRedPointType[]): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.RedPointListByType, { types });
    AppFacade.it.sendNotification(CmdCode.RedPointListByType, answer);
  }

  async sendRedPointClickReqMsg(type: CmdRedPointType, id?: string): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.RedPointClick, { type, id });
    AppFacade.it.sendNotification(CmdCode.RedPointClick, answer);
  }
}
