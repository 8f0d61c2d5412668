import { EServerState } from '../ServerVO';

const icons: Partial<Record<EServerState, string>> = {
  [EServerState.WaitOpen]: 'dl_zt_02',
  [EServerState.Repair]: 'dl_zt_04',
  [EServerState.Good]: 'dl_zt_03',
  [EServerState.Full]: 'dl_zt_01',
  [EServerState.Close]: 'dl_zt_04',
};

/** The light beside a server's name; none for one that is being tested. */
export const stateIcon = (state: EServerState): string | undefined => icons[state];
