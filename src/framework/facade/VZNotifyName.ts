import type { CmdCode } from '#protocol/codes';
import type { EVZWinType } from '../jump/fnIds';
import type { BaseMediator, ViewReport } from '../view/BaseMediator';
import type { Jump } from './AppFacade';

declare module './EventMap' {
  interface EventMap {
    /** The result code; its text comes as the type. */
    [VZNotifyName.NetError]: number;
    [VZNotifyName.MediatorOpen]: BaseMediator;
    [VZNotifyName.MediatorClose]: BaseMediator;
    /** Whether the scene behind the views can be seen. */
    [VZNotifyName.OcclusionCulling]: boolean;
    [VZNotifyName.SEND_BE_OPEN_CMD]: ViewReport;
    [VZNotifyName.SEND_BE_CLOSE_CMD]: { readonly target: object; readonly mediatorName: string };
    /** `req` takes the id of the tap; `target` is the control that was tapped for it, if any. */
    [VZNotifyName.SEND_BE_NET_ADD_CMD]: {
      readonly cmdCode: CmdCode;
      readonly req: { operationId?: string };
      readonly target: object | null;
    };
    [VZNotifyName.SEND_BE_NET_REMOVE_CMD]: { readonly messageId: CmdCode };
    [VZNotifyName.SEND_BE_NET_REWARD_CMD]: { readonly operationId: string };
    [VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD]: { readonly target: object; readonly views: readonly string[] };
    [VZNotifyName.SEND_BE_NET_BIND_CODE_CMD]: { readonly target: object; readonly cmdCode: CmdCode };
    /** 1: a role came in; 2: it is new. */
    [VZNotifyName.SDK_Submit_Player_Data]: number;
    /** From 0 to 100. */
    [VZNotifyName.LoadingProgress]: number;
    [opens: `OpenView_${number}`]: Jump;
  }
}

/** What the framework itself announces. */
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
  // The plain login.
  LoginAccountCmp: 'LoginAccountCmp',
  ServerListReqCmp: 'ServerListReqCmp',
  LoginGameServer: 'LoginGameServer',
  LoadingProgress: 'LoadingProgress',
  LoadingAgain: 'LoadingAgain',
  /** Shows operators the ways to pay. */
  RechargeMain: 'RechargeMain',
} as const;

/** The notification that opens a window of this type. */
export function getOpenName(winType: EVZWinType): `OpenView_${number}` {
  return `${VZNotifyName.OpenView_}${winType}`;
}
