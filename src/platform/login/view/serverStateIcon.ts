import { EServerState } from '#framework/enums/servers';
import { PathUtil } from '#framework/util/PathUtil';

const icons: Partial<Record<EServerState, string>> = {
  [EServerState.WaitOpen]: PathUtil.getPreLoadIcon('dl_zt_02'),
  [EServerState.Repair]: PathUtil.getPreLoadIcon('dl_zt_04'),
  [EServerState.Good]: PathUtil.getPreLoadIcon('dl_zt_03'),
  [EServerState.Full]: PathUtil.getPreLoadIcon('dl_zt_01'),
  [EServerState.Close]: PathUtil.getPreLoadIcon('dl_zt_04'),
};

/** Path of the icon next to a server's name. Servers in testing have none. */
export const serverStateIcon = (state: EServerState): string | undefined => icons[state];
