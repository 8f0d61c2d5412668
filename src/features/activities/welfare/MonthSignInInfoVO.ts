import { CmdMonthSignInInfoRspMsg } from '#protocol/net';
import { type MonthSignInRef, MonthSignInRefMgr } from './WelfareRefs';

/** The player's progress in the monthly sign-in. */
export class MonthSignInInfoVO extends CmdMonthSignInInfoRspMsg {
  /** Table rows for all days of the current 30-day sign-in round. */
  getMonthSignInRefs(): MonthSignInRef[] {
    const { it } = MonthSignInRefMgr;
    const round = it.getMonthSignInRefById(this.progressRefId)?.round;
    return it.getAllRefs().filter((row) => row.round === round);
  }
}
