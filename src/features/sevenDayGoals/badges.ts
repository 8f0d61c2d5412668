import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdRedPointType } from '#protocol/net';
import { SevenDayActivityDyProxy } from './SevenDayActivityDyProxy';

/** The server lights it; an answer that changes it is sooner here. */
class SevenDayActivityCtrl extends ServerBadge {
  checkFromMainRead(): void {
    this.updateRed(SevenDayActivityDyProxy.re.getSevenDayVO()?.checkDayTabAllFinish() ?? false);
  }
}

export const sevenDayActivityCtrl = new SevenDayActivityCtrl(
  eOpenRefId.sevenDayActivity,
  CmdRedPointType.SevenDayActivityRed,
);
