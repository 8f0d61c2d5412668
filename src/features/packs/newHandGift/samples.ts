import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdNewHandGiftInfo } from '#protocol/net';
import { NewHandGiftMgr } from './NewHandGiftMgr';

export const samples = {
  NewHandGiftView: () =>
    NewHandGiftMgr.it.updateInfo([new CmdNewHandGiftInfo({ refId: 1, startTime: TimerUtils.serverTime - 9_000_000 })]),
};
