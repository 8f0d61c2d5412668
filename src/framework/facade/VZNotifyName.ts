import type { EVZWinType } from '../jump/fnIds';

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
} as const;

/** The notification that opens a window of this type. */
export function getOpenName(winType: EVZWinType): string {
  return VZNotifyName.OpenView_ + winType;
}
