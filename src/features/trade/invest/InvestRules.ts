import { parseRewards } from '#data/item/rewardText';
import { type InvestPointRef, InvestRefMgr } from './InvestRefMgr';

/** How things stand in a town at a moment. */
export interface Town {
  /** Its points that anybody holds, and those of the guild that asks. */
  readonly held: number;
  readonly own: number;
  /** 0 for none. */
  readonly weather: number;
  readonly blessing: boolean;
}

/** A team's id is its player's, times this, and its number. */
export const IDS_A_PLAYER = 1000;

const part = (effect = 0): number => effect * 0.0001;
const refs = (): InvestRefMgr => InvestRefMgr.it;

// Effects, as shares. The young servers of a group decide how dear the war is for all.

export const costByDays = (days: number): number => part(refs().getCoinRef(days)?.coefficient);
export const carryByDays = (days: number): number => part(refs().getCoinRef(days)?.bringCoefficient);
export const carryByLevel = (level: number): number => part(refs().getTalentLevelRefs(level)?.coefficient);
export const costByCrowd = (held: number): number => (held > 0 ? part(refs().getSameTeamSubRef(held)?.effect) : 0);
export const outputByGuild = (own: number): number => (own > 0 ? part(refs().getSameTeamAddRef(own)?.effect) : 0);
export const costByWeather = (weather: number): number => part(refs().getWeatherRef(weather)?.costEffect);
export const outputByWeather = (weather: number): number => part(refs().getWeatherRef(weather)?.addEffect);
export const outputByBlessing = (blessing: boolean): number =>
  blessing ? part(refs().getConfig().blessingAddEffect) : 0;

// Amounts: floored once, at the end

/** The least money that a team takes to a point. */
export const leastCarried = ({ cost }: InvestPointRef, days: number): number =>
  Math.floor(cost * (1 + costByDays(days)) * refs().getConfig().minHandup);

/** The most that partners can carry, by the sum of their levels. */
export const mostCarried = (level: number, days: number): number =>
  Math.floor(refs().getConfig().baseBringCoin * (1 + carryByDays(days)) * (1 + carryByLevel(level)));

/** The least and the most that a team can add to what it has on a point already. */
export function carryBounds(
  point: InvestPointRef,
  level: number,
  days: number,
  had: number,
): readonly [least: number, most: number] {
  return [Math.max(0, leastCarried(point, days) - had), mostCarried(level, days) - had];
}

/** What it costs to hold a point for a minute. */
export const costOf = ({ cost }: InvestPointRef, days: number, { held, weather }: Town): number =>
  Math.floor(cost * (1 + costByDays(days)) * (1 + costByCrowd(held)) * (1 + costByWeather(weather)));

/** What it yields in that minute. Weather and blessing add up, the guild's presence multiplies. */
export const outputOf = ({ output }: InvestPointRef, { own, weather, blessing }: Town): number =>
  Math.floor(
    (parseRewards(output)[0]?.count ?? 0) *
      (1 + outputByWeather(weather) + outputByBlessing(blessing)) *
      (1 + outputByGuild(own)),
  );

// The battle

interface Side {
  readonly operate: number;
  readonly coin: number;
}

const HALF = 0.5;

/**
 * Whoever has more strength and money together wins, and the holder where both have the same. The loser keeps half of
 * the money; the winner loses the less, the weaker the other one was.
 */
export function battleOf(attacker: Side, holder: Side) {
  const [own, other] = [attacker.operate * attacker.coin, holder.operate * holder.coin];
  const win = own > other;
  const ratio = Math.max(own, other) > 0 ? Math.min(own, other) / Math.max(own, other) : 0;
  const [atkShare, defShare] = win ? [ratio, 1] : [1, ratio];
  return {
    win,
    atkLeft: Math.floor(attacker.coin * (1 - HALF * atkShare)),
    defLeft: Math.floor(holder.coin * (1 - HALF * defShare)),
  };
}

/** What each member of a team loses of a sum: by strength, rounded up, and the last one bears the rest. */
export function sharesOf(strengths: readonly number[], total: number): number[] {
  const sum = strengths.reduce((all, one) => all + one, 0);
  const first = strengths
    .slice(0, -1)
    .map((one) => Math.ceil(sum > 0 ? (one * total) / sum : total / strengths.length));
  return strengths.length > 0 ? [...first, total - first.reduce((all, one) => all + one, 0)] : [];
}

// The windows of each day

/** When the guilds are blessed, as minutes after midnight. */
export const blessings = (): (readonly [from: number, to: number])[] =>
  refs()
    .getConfig()
    .blessingTime.split('#')
    .filter(Boolean)
    .map((window) => {
      const [from = 0, to = 0] = window.split('_').map(Number);
      return [from, to] as const;
    });

export const isBlessed = (minute: number): boolean => blessings().some(([from, to]) => from <= minute && minute < to);
