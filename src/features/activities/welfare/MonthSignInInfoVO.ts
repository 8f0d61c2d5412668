import { CmdMonthSignInInfoRspMsg } from '#protocol/net';
import { type MonthSignInRef, MonthSignInRefMgr } from './WelfareRefs';

/** How far she has signed this month. */
export class MonthSignInInfoVO extends CmdMonthSignInInfoRspMsg {
  /** The days of the round that runs. */
  getMonthSignInRefs(): MonthSignInRef[] {
    const { it } = MonthSignInRefMgr;
    const round = it.getMonthSignInRefById(this.progressRefId)?.round;
    return it.getAllRefs().filter((row) => row.round === round);
  }
}
