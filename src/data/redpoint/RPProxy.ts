import { BaseProxy } from '#framework/facade/BaseProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import type { CmdRedPointType } from '#protocol/net';

/** Requests and broadcasts of the badges that the server controls. */
export class RPProxy extends BaseProxy {
  static override readonly NAME: string = 'RPProxy';
  declare static readonly re: RPProxy;

  override onRegister(): void {
    handleBroadcast(CmdCode.RedPointChangeBc, this);
  }

  sendRedPointList = () => request(CmdCode.RedPointList);
  sendRedPointListByType = (types: CmdRedPointType[]) => request(CmdCode.RedPointListByType, { types });
  sendRedPointClickReqMsg = (type: CmdRedPointType, id?: string) => request(CmdCode.RedPointClick, { type, id });
}
