import { AppFacade } from '#framework/facade/AppFacade';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { CmdNewHandGiftInfo, CmdNewHandGiftInfoRspMsg } from '#protocol/net';
import { NewHandGiftMgr } from './NewHandGiftMgr';

export const samples = {
  NewHandGiftView() {
    const infos = [new CmdNewHandGiftInfo({ refId: 1, startTime: TimerUtils.serverTime - 9_000_000 })];
    NewHandGiftMgr.it.updateInfo(infos);
    // Starts the countdown in the main city, which otherwise waits for the next message.
    AppFacade.it.tell(CmdCode.NewHandGiftInfo, new CmdNewHandGiftInfoRspMsg({ infos }));
  },
};
