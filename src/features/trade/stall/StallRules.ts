import { parseRewards } from '#data/item/rewardText';
import { Minute } from '#framework/constants';
import { share } from '#framework/util/share';

/** So many partners look after a stall. */
export const TEAM_SIZE = 6;

const WHOLE = 10_000;
/** What each partner adds who comes from there. */
const AT_HOME = 500;

/** The kinds of stalls on the night market. */
export enum KFStallType {
  /** Several places, each for anybody. */
  free = 1,
  /** Members of one guild hold it together; their places pay by rank. */
  guild = 2,
  single = 3,
}

/** What opens an area or a team: a level or a VIP level, whichever comes first; 0 for neither. */
interface Lock {
  readonly level: number;
  readonly vip: number;
}

export const isUnlocked = (
  { level, vip }: Lock,
  player: { readonly level: number; readonly vipLevel: number },
): boolean => (level <= 0 && vip <= 0) || (level > 0 && level <= player.level) || (vip > 0 && vip <= player.vipLevel);

// Income

/** In ten-thousandths, by where the partners come from. */
export const additionOf = (countries: readonly number[], home: number): number =>
  AT_HOME * countries.filter((country) => country === home).length;

/** Of the first thing that a row pays in a minute. */
export const baseIncome = ({ reward }: { readonly reward: string }): number => parseRewards(reward)[0]?.count ?? 0;

export const incomePerMinute = (base: number, addition = 0): number => share(base, WHOLE + addition);

interface Holding {
  /** Income counts from here, minute by minute. */
  readonly showTime: number;
  readonly endTime: number;
}

export const earnedSince = (perMinute: number, { showTime, endTime }: Holding, now: number): number =>
  perMinute * Math.max(0, Math.floor((Math.min(now, endTime) - showTime) / Minute));

/** What whoever wins it takes of what it has earned. */
export const lootOf = (earned: number, tenThousandths: number): number => share(earned, tenThousandths);

interface Pay {
  readonly minRank: number;
  readonly maxRank: number;
  readonly reward: string;
}

/** A place on the night market: those of a guild pay by rank, all others alike. */
export function placeIncome(rows: readonly Pay[], type: number, rank: number): number {
  const row =
    type === KFStallType.guild ? rows.findLast(({ minRank, maxRank }) => minRank <= rank && rank <= maxRank) : rows[0];
  return row ? baseIncome(row) : 0;
}

// Teams

interface Partner {
  readonly talentRefId: number;
  readonly power: number;
}

/** Whom one key chooses: the strongest of those who are not out. */
export const bestTeam = (partners: readonly Partner[], busy: readonly number[]): number[] =>
  partners
    .filter(({ talentRefId }) => !busy.includes(talentRefId))
    .sort((a, b) => b.power - a.power)
    .slice(0, TEAM_SIZE)
    .map(({ talentRefId }) => talentRefId);
