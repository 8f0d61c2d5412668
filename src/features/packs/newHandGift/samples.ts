import { AppFacade } from '#framework/facade/AppFacade';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { CmdNewHandGiftInfo, CmdNewHandGiftInfoRspMsg } from '#protocol/net';
import { NewHandGiftMgr } from './NewHandGiftMgr';

export const sampleViewArguments = {
  NewHandGiftView() {
    const infos = [new CmdNewHandGiftInfo({ refId: 1, startTime: TimerUtils.serverTime - 9_000_000 })];
    NewHandGiftMgr.it.updateInfo(infos);
    // Notifies the icon in the main city, which starts its countdown when this message arrives.
    AppFacade.it.tell(CmdCode.NewHandGiftInfo, new CmdNewHandGiftInfoRspMsg({ infos }));
  },
};
