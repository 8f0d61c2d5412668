import { clock } from '#engine/Clock';
import { Minute } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { BaseVO } from '#framework/util/BaseVO';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdInvestTalentVO } from '#protocol/net';
import { InvestRefMgr } from './InvestRefMgr';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** The partner who can attack once more. */
    InvestAtkCountRecovery: number;
    InvestAtkCountRecoveryFinish: number;
  }
}

/** After the news itself, so that views count what she has then. */
const PAUSE = 500;

/** One of her partners in the war. */
export class InvestTalentVO extends BaseVO {
  talentId = 0;
  /** Attacks that she has left. */
  atkCount = 0;
  operate = 0;
  level = 0;
  /** When the attack began to come back that is on its way. */
  startResetTime = 0;
  /** Where she stands, and in which team she is; 0 for nowhere. */
  pointId = 0;
  teamId = 0;

  setData(record: CmdInvestTalentVO): void {
    this.copySrc(record);
    this.operate = longToNumber(record.operate);
    this.startResetTime = longToNumber(record.startResetTime);
    this.teamId = longToNumber(record.teamId);
    this.addRecoveryTime();
  }

  /** When the next attack has come back. */
  get recoveryTime(): number {
    return this.startResetTime + InvestRefMgr.it.getConfig().atkRecCD * Minute;
  }

  addRecoveryTime(): void {
    const { talentId, atkCount, recoveryTime } = this;
    if (atkCount >= InvestRefMgr.it.getConfig().atkCount) return;
    const name = NotifyName.InvestAtkCountRecovery;
    ExpireTimerProxy.re.add(recoveryTime, { name, body: talentId, type: `${talentId}` });
  }

  addAtkCount(count = 1): void {
    if (this.atkCount >= InvestRefMgr.it.getConfig().atkCount) return;
    this.atkCount += count;
    this.startResetTime = TimerUtils.serverTime;
    this.addRecoveryTime();
    clock.real.once(PAUSE, this, () => AppFacade.it.tell(NotifyName.InvestAtkCountRecoveryFinish, this.talentId));
  }
}
