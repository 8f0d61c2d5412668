import { GlobalData } from '#data/player/GlobalData';
import { isOwnGuild } from '#data/player/isOwnGuild';
import { Minute } from '#framework/constants';
import { BaseVO } from '#framework/util/BaseVO';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdItemVO, CmdKFStallTalent, CmdKFStallTeamInfo, CmdPlayerPersonality } from '#protocol/net';
import { KFStallMgr } from './KFStallMgr';

const LAST = 99;

/** Place of a night market stall, with the team or the guards who hold it. */
export class KFStallPointVO extends BaseVO {
  /** 0 for guards. */
  playerId = 0;
  playerName = '';
  serverId = 0;
  guildId = 0;
  guildName = '';
  rank = LAST;
  talents: readonly CmdKFStallTalent[] = [];
  /** Income from before `showTime`. */
  reward: readonly CmdItemVO[] = [];
  showTime = 0;
  startTime = 0;
  endTime = 0;
  power = 0;
  index = 0;
  personality: readonly CmdPlayerPersonality[] = [];
  clothingRefIds: readonly number[] = [];

  setData(record: Partial<CmdKFStallTeamInfo>): void {
    this.copySrc(record);
    for (const key of ['guildId', 'showTime', 'startTime', 'endTime', 'power'] as const)
      this[key] = longToNumber(this[key]);
  }

  get isMyStall(): boolean {
    return this.playerId === GlobalData.player.playerId;
  }
  get isMyEnemy(): boolean {
    return KFStallMgr.it.enemyIds.includes(this.playerId);
  }
  get isMyGuild(): boolean {
    return isOwnGuild(this.guildId);
  }

  getPower(): number {
    return this.playerId > 0 ? this.power : this.sum('power');
  }

  /** Remaining health of the team, from 0 to 1. */
  get health(): number {
    const most = this.sum('maxHp');
    return most > 0 ? this.sum('hp') / most : 0;
  }

  /** Minutes since the team took the place, with their fraction. 0 if the client's clock lags behind the server's. */
  get totalMin(): number {
    return Math.max(0, Math.min(TimerUtils.serverTime, this.endTime) - this.startTime) / Minute;
  }

  private sum = (key: 'power' | 'hp' | 'maxHp'): number =>
    this.talents.reduce((all, talent) => all + longToNumber(talent[key]), 0);
}
