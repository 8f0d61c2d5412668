import { ItemProxy } from '#data/item/ItemProxy';
import { type EnemyRef, EnemyRefMgr } from '#features/partners/fight/FightRefs';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { GuildProxy } from './GuildProxy';
import { type GuildBossRef, GuildBossRefMgr } from './GuildRefs';
import { bossHpPercent, maxBossHp } from './GuildRules';

export const bossAttacksLeft = (): number => ItemProxy.re.getCount(eCURRENCY_INITIAL_TYPE.GUILD_TRIAL_CHALLENGE);

/** Enemy whose picture, title and hit points a guild boss uses: the first one in the boss's group of enemies. */
export const bossEnemy = ({ enemyId }: GuildBossRef): EnemyRef | undefined =>
  EnemyRefMgr.it.getEnemyRefByGroupId(enemyId).sort((a, b) => a.index - b.index)[0];

interface BossState {
  /** Whether all bosses before this one are defeated. */
  readonly isReached: boolean;
  readonly isCurrent: boolean;
  readonly isDead: boolean;
  readonly isClaimed: boolean;
  /** Remaining hit points of the guild boss, in percent. */
  readonly left: number;
}

export function bossState(row: GuildBossRef): BossState {
  const { guildTrialInfoData: trial, bossRewardIds } = GuildProxy.re;
  const current = trial?.refId ?? 0;
  const full = maxBossHp(bossEnemy(row)?.hp ?? 0, trial?.addRate ?? 0);
  const isCurrent = current === row.refId;
  return {
    isReached: current >= row.refId,
    isCurrent,
    isDead: trial?.guildBossDeadIds.includes(row.refId) ?? false,
    isClaimed: bossRewardIds.includes(row.refId),
    left: isCurrent ? bossHpPercent(full, longToNumber(trial?.totalDamage)) : current > row.refId ? 0 : 100,
  };
}

/** Whether the boss has a reward to claim, or can be attacked now. */
export const hasBossBadge = (row: GuildBossRef): boolean => {
  const { isDead, isClaimed, isCurrent } = bossState(row);
  return isDead ? !isClaimed : isCurrent && bossAttacksLeft() > 0;
};

export const guildBosses = (): readonly GuildBossRef[] => GuildBossRefMgr.it.getAllRefs();

/** Server time at which the week ends and the guild bosses are reset. */
export const endOfWeek = (): number =>
  TimerUtils.formatTimeWeekly(TimerUtils.serverTime, 7) + TimerUtils.oneDayMilliseconds;
