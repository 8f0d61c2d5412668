import { parseRewards } from '#data/item/rewardText';
import { Minute } from '#framework/constants';
import { share } from '#framework/util/share';

/** Number of partners in a team that holds a stall. */
export const STALL_TEAM_SIZE = 6;

const WHOLE = 10_000;
/** Income bonus for each partner who comes from the country of the stall's area, in ten-thousandths. */
const HOME_BONUS = 500;

/** Kinds of stalls on the night market. */
export enum KFStallType {
  /** Stall with several places, each open to every player. */
  free = 1,
  /**
   * Stall that members of one guild hold together. The income of each member depends on the rank of the member's place.
   */
  guild = 2,
  single = 3,
}

/**
 * Player level and VIP level, each of which unlocks an area or a team. A value of 0 is ignored. If both are 0, the area
 * or team is always unlocked.
 */
interface Lock {
  readonly level: number;
  readonly vip: number;
}

/** Whether the player's level or VIP level unlocks an area with stalls, or a team for stalls. */
export const isUnlocked = (
  { level, vip }: Lock,
  player: { readonly level: number; readonly vipLevel: number },
): boolean => (level <= 0 && vip <= 0) || (level > 0 && level <= player.level) || (vip > 0 && vip <= player.vipLevel);

/** Income bonus of a team for all its partners who come from the country `home`, in ten-thousandths. */
export const homeIncomeBonus = (countries: readonly number[], home: number): number =>
  HOME_BONUS * countries.filter((country) => country === home).length;

/** Income per minute without bonuses, from the `reward` of a stall's row in the design tables. */
export const baseIncome = ({ reward }: { readonly reward: string }): number => parseRewards(reward)[0]?.count ?? 0;

/** Income per minute of a stall on a street. `addition` is the bonus in ten-thousandths. */
export const incomePerMinute = (base: number, addition = 0): number => share(base, WHOLE + addition);

interface Holding {
  /** Time from which income is counted. Only full minutes since then are paid. */
  readonly showTime: number;
  readonly endTime: number;
}

/** Income from `showTime` until now, or until `endTime` if that has passed. Counts only full minutes. */
export const earnedSince = (perMinute: number, { showTime, endTime }: Holding, now: number): number =>
  perMinute * Math.max(0, Math.floor((Math.min(now, endTime) - showTime) / Minute));

/** Amount that a winning attacker takes from a stall's income. */
export const lootAmount = (earned: number, tenThousandths: number): number => share(earned, tenThousandths);

interface Pay {
  readonly minRank: number;
  readonly maxRank: number;
  readonly reward: string;
}

/** Income per minute of a place at a night market stall. `rank` only matters at a guild's stall. */
export function placeIncome(rows: readonly Pay[], type: number, rank: number): number {
  const row =
    type === KFStallType.guild ? rows.findLast(({ minRank, maxRank }) => minRank <= rank && rank <= maxRank) : rows[0];
  return row ? baseIncome(row) : 0;
}

interface Partner {
  readonly talentRefId: number;
  readonly power: number;
}

/** Selects the strongest partners who aren't listed in `busy`, up to the size of a team. */
export const bestTeam = (partners: readonly Partner[], busy: readonly number[]): number[] =>
  partners
    .filter(({ talentRefId }) => !busy.includes(talentRefId))
    .sort((a, b) => b.power - a.power)
    .slice(0, STALL_TEAM_SIZE)
    .map(({ talentRefId }) => talentRefId);
