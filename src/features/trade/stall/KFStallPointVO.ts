import { GlobalData } from '#data/player/GlobalData';
import { isOwnGuild } from '#data/player/isOwnGuild';
import { Minute } from '#framework/constants';
import { BaseVO } from '#framework/util/BaseVO';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdItemVO, CmdKFStallTalent, CmdKFStallTeamInfo, CmdPlayerPersonality } from '#protocol/net';
import { KFStallMgr } from './KFStallMgr';

const LAST = 99;

/** Place at a night market stall, held by a player's team or defended by guards. */
export class KFStallPointVO extends BaseVO {
  /** Id of the player whose team holds this place at the stall. 0 if guards defend the place. */
  playerId = 0;
  playerName = '';
  serverId = 0;
  guildId = 0;
  guildName = '';
  rank = LAST;
  talents: readonly CmdKFStallTalent[] = [];
  /** Income that the team earned before `showTime`, the time from which later income is counted. */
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

  /**
   * Minutes that the team has held the place, including fractions. Never negative, even if the client's clock is slow.
   */
  get totalMin(): number {
    return Math.max(0, Math.min(TimerUtils.serverTime, this.endTime) - this.startTime) / Minute;
  }

  private sum = (key: 'power' | 'hp' | 'maxHp'): number =>
    this.talents.reduce((all, talent) => all + longToNumber(talent[key]), 0);
}
