import type { CmdCode } from '#protocol/codes';
import type { EVZWinType } from '../jump/fnIds';
import type { BaseMediator, ViewReport } from '../view/BaseMediator';
import type { OpenWindowRequest } from './AppFacade';

declare module './EventMap' {
  interface EventMap {
    /**
     * Result code of a request that the server refused. The notification's `type` is the server's message for the
     * player.
     */
    [VZNotifyName.NetError]: number;
    [VZNotifyName.MediatorOpen]: BaseMediator;
    [VZNotifyName.MediatorClose]: BaseMediator;
    /** True if the main scene is visible, false if a full-screen view covers the scene. */
    [VZNotifyName.OcclusionCulling]: boolean;
    [VZNotifyName.SEND_BE_OPEN_CMD]: ViewReport;
    [VZNotifyName.SEND_BE_CLOSE_CMD]: { readonly target: object; readonly mediatorName: string };
    /**
     * Sent before each request. A handler sets `req.operationId`, the analytics id of the tap that caused the request.
     */
    [VZNotifyName.SEND_BE_NET_ADD_CMD]: {
      readonly cmdCode: CmdCode;
      readonly req: { operationId?: string };
      readonly target: object | null;
    };
    [VZNotifyName.SEND_BE_NET_REMOVE_CMD]: { readonly messageId: CmdCode };
    [VZNotifyName.SEND_BE_NET_REWARD_CMD]: { readonly operationId: string };
    [VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD]: { readonly target: object; readonly views: readonly string[] };
    [VZNotifyName.SEND_BE_NET_BIND_CODE_CMD]: { readonly target: object; readonly cmdCode: CmdCode };
    /**
     * Reason why player statistics are sent to the platform: 1 = the player entered the game with an existing role, 2 =
     * the player created a role.
     */
    [VZNotifyName.SDK_Submit_Player_Data]: number;
    /** Percentage, from 0 to 100. */
    [VZNotifyName.LoadingProgress]: number;
    [opens: `OpenView_${number}`]: OpenWindowRequest;
  }
}

/** Names of the framework's own notifications. `NotifyName` contains those of the game. */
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
  // Steps of the plain login, which asks for a name and a password
  LoginAccountCmp: 'LoginAccountCmp',
  ServerListReqCmp: 'ServerListReqCmp',
  LoginGameServer: 'LoginGameServer',
  LoadingProgress: 'LoadingProgress',
  LoadingAgain: 'LoadingAgain',
  /** Opens the list of payment channels. Currently unused: no code sends this notification. */
  RechargeMain: 'RechargeMain',
} as const;

/** Returns the name of the notification that opens a window of this type. */
export function getOpenName(winType: EVZWinType): `OpenView_${number}` {
  return `${VZNotifyName.OpenView_}${winType}`;
}
