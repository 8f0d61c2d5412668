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
    /** Events with a partner's id. The first restores one of the partner's attacks, the second then refreshes views. */
    InvestAtkCountRecovery: number;
    InvestAtkCountRecoveryFinish: number;
  }
}

/** Delay in milliseconds before views are notified that a partner can make one more attack. */
const NOTIFY_DELAY = 500;

/** State of one of the player's partners, the characters who fight for the player, in the guild war. */
export class InvestTalentVO extends BaseVO {
  talentId = 0;
  /** Number of attacks that the partner can still make. */
  atkCount = 0;
  operate = 0;
  level = 0;
  /** Server time in milliseconds at which the recovery period began. At its end, the partner gets one attack back. */
  startResetTime = 0;
  /** Ids of the map point that the partner occupies and of the partner's team; 0 if none. */
  pointId = 0;
  teamId = 0;

  setData(record: CmdInvestTalentVO): void {
    this.copySrc(record);
    this.operate = longToNumber(record.operate);
    this.startResetTime = longToNumber(record.startResetTime);
    this.teamId = longToNumber(record.teamId);
    this.addRecoveryTime();
  }

  /** Server time in milliseconds at which the partner gets one attack back. */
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
    clock.real.once(NOTIFY_DELAY, this, () =>
      AppFacade.it.tell(NotifyName.InvestAtkCountRecoveryFinish, this.talentId),
    );
  }
}
