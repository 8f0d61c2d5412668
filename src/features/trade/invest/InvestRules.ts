import { parseRewards } from '#data/item/rewardText';
import { type InvestPointRef, InvestRefMgr } from './InvestRefMgr';

/** Conditions in a town that change the cost and output of its points. */
export interface TownConditions {
  /** Number of occupied points in the town, and how many of them the guild holds. */
  readonly held: number;
  readonly own: number;
  /** Weather id; 0 if there is none. */
  readonly weather: number;
  readonly blessing: boolean;
}

/** A team's id is the player's id times this, plus the number of the team. */
export const TEAM_IDS_PER_PLAYER = 1000;

const part = (effect = 0): number => effect * 0.0001;
const refs = (): InvestRefMgr => InvestRefMgr.it;

// Effects as fractions: 0.1 adds 10 %. `days` is the age of the youngest competing server.

export const costByDays = (days: number): number => part(refs().getCoinRef(days)?.coefficient);
export const carryByDays = (days: number): number => part(refs().getCoinRef(days)?.bringCoefficient);
export const carryByLevel = (level: number): number => part(refs().getTalentLevelRefs(level)?.coefficient);
export const costByCrowd = (held: number): number => (held > 0 ? part(refs().getSameTeamSubRef(held)?.effect) : 0);
export const outputByGuild = (own: number): number => (own > 0 ? part(refs().getSameTeamAddRef(own)?.effect) : 0);
export const costByWeather = (weather: number): number => part(refs().getWeatherRef(weather)?.costEffect);
export const outputByWeather = (weather: number): number => part(refs().getWeatherRef(weather)?.addEffect);
export const outputByBlessing = (blessing: boolean): number =>
  blessing ? part(refs().getConfig().blessingAddEffect) : 0;

// Amounts, rounded down once after all effects

/** Minimum money that a team must take to a point. */
export const minCarriedMoney = ({ cost }: InvestPointRef, days: number): number =>
  Math.floor(cost * (1 + costByDays(days)) * refs().getConfig().minHandup);

/** Maximum money that a team can carry. `level` is the sum of its partners' levels. */
export const maxCarriedMoney = (level: number, days: number): number =>
  Math.floor(refs().getConfig().baseBringCoin * (1 + carryByDays(days)) * (1 + carryByLevel(level)));

/** Minimum and maximum money that a team can add to the money that it already has on the point (`had`). */
export function carryBounds(
  point: InvestPointRef,
  level: number,
  days: number,
  had: number,
): readonly [least: number, most: number] {
  return [Math.max(0, minCarriedMoney(point, days) - had), maxCarriedMoney(level, days) - had];
}

/** Money that holding a point costs per minute. */
export const costPerMinute = ({ cost }: InvestPointRef, days: number, { held, weather }: TownConditions): number =>
  Math.floor(cost * (1 + costByDays(days)) * (1 + costByCrowd(held)) * (1 + costByWeather(weather)));

/**
 * Goods that a point produces per minute. Weather and blessing are added up; the guild's effect multiplies the result.
 */
export const outputPerMinute = ({ output }: InvestPointRef, { own, weather, blessing }: TownConditions): number =>
  Math.floor(
    (parseRewards(output)[0]?.count ?? 0) *
      (1 + outputByWeather(weather) + outputByBlessing(blessing)) *
      (1 + outputByGuild(own)),
  );

// Battles

interface Side {
  readonly operate: number;
  readonly coin: number;
}

const HALF = 0.5;

/**
 * The side with the higher product of strength and money wins; a tie goes to the holder. The loser keeps half of the
 * money. The winner loses less, the weaker the opponent was.
 */
export function resolveBattle(attacker: Side, holder: Side) {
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

/**
 * Splits a loss among the members of a team by strength, rounded up. The last member gets the remainder, which can be
 * negative.
 */
export function splitLoss(strengths: readonly number[], total: number): number[] {
  const sum = strengths.reduce((all, one) => all + one, 0);
  const first = strengths
    .slice(0, -1)
    .map((one) => Math.ceil(sum > 0 ? (one * total) / sum : total / strengths.length));
  return strengths.length > 0 ? [...first, total - first.reduce((all, one) => all + one, 0)] : [];
}

/** Daily periods in which the guilds are blessed, in minutes after midnight. */
export const blessingPeriods = (): (readonly [from: number, to: number])[] =>
  refs()
    .getConfig()
    .blessingTime.split('#')
    .filter(Boolean)
    .map((window) => {
      const [from = 0, to = 0] = window.split('_').map(Number);
      return [from, to] as const;
    });

export const isBlessingTime = (minute: number): boolean =>
  blessingPeriods().some(([from, to]) => from <= minute && minute < to);
