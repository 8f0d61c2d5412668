import type { CmdCode } from '#protocol/codes';
import type { EVZWinType } from '../jump/fnIds';
import type { BaseMediator, ViewReport } from '../view/BaseMediator';
import type { JumpRequest } from './AppFacade';

declare module './EventMap' {
  interface EventMap {
    /** Result code of a refused request. `type` holds the server's text. */
    [VZNotifyName.NetError]: number;
    [VZNotifyName.MediatorOpen]: BaseMediator;
    [VZNotifyName.MediatorClose]: BaseMediator;
    /** Whether the scene behind the views is visible. */
    [VZNotifyName.OcclusionCulling]: boolean;
    [VZNotifyName.SEND_BE_OPEN_CMD]: ViewReport;
    [VZNotifyName.SEND_BE_CLOSE_CMD]: { readonly target: object; readonly mediatorName: string };
    /** Analytics write the id of the tap into `req`. `target` is the tapped control, if known. */
    [VZNotifyName.SEND_BE_NET_ADD_CMD]: {
      readonly cmdCode: CmdCode;
      readonly req: { operationId?: string };
      readonly target: object | null;
    };
    [VZNotifyName.SEND_BE_NET_REMOVE_CMD]: { readonly messageId: CmdCode };
    [VZNotifyName.SEND_BE_NET_REWARD_CMD]: { readonly operationId: string };
    [VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD]: { readonly target: object; readonly views: readonly string[] };
    [VZNotifyName.SEND_BE_NET_BIND_CODE_CMD]: { readonly target: object; readonly cmdCode: CmdCode };
    /** 1: the player entered with a role; 2: the role is new. */
    [VZNotifyName.SDK_Submit_Player_Data]: number;
    /** Percentage, from 0 to 100. */
    [VZNotifyName.LoadingProgress]: number;
    [opens: `OpenView_${number}`]: JumpRequest;
  }
}

/** Names of the framework's own notifications. */
export const VZNotifyName = {
  OpenView_: 'OpenView_',
  NetError: 'NetError',
  MediatorOpen: 'MediatorOpen',
  MediatorClose: 'MediatorClose',
  OcclusionCulling: 'OcclusionCulling',
  SEND_BE_OPEN_CMD: 'SEND_BE_OPEN_CMD',
  SEND_BE_CLOSE_CMD: 'SEND_BE_CLOSE_CMD',
  SEND_BE_NET_ADD_CMD: 'SEND_BE_NET_ADD_CMD',
  SEND_BE_NET_REMOVE_CMD: 'SEND_BE_NET_REMOVE_CMD',
  SEND_BE_NET_REWARD_CMD: 'SEND_BE_NET_REWARD_CMD',
  SEND_BE_NET_BIND_VIEW_CMD: 'SEND_BE_NET_BIND_VIEW_CMD',
  SEND_BE_NET_BIND_CODE_CMD: 'SEND_BE_NET_BIND_CODE_CMD',
  SDK_Submit_Player_Data: 'SDK_Submit_Player_Data',
  // Plain login, with a name and a password
  LoginAccountCmp: 'LoginAccountCmp',
  ServerListReqCmp: 'ServerListReqCmp',
  LoginGameServer: 'LoginGameServer',
  LoadingProgress: 'LoadingProgress',
  LoadingAgain: 'LoadingAgain',
  /** Opens the list of payment channels, for operators. */
  RechargeMain: 'RechargeMain',
} as const;

/** Name of the notification that opens a window of this type. */
export function getOpenName(winType: EVZWinType): `OpenView_${number}` {
  return `${VZNotifyName.OpenView_}${winType}`;
}
