import { CmdCode } from '#protocol/codes';
import { SocketMgr } from '../net/SocketMgr';
import { longToNumber } from '../util/longToNumber';
import { TimerManager } from './TimerManager';

export async function syncServerTime(): Promise<void> {
  const { systemStamp } = await SocketMgr.it.send(CmdCode.HeartBeat);
  TimerManager.instance.syncTime(longToNumber(systemStamp));
}
