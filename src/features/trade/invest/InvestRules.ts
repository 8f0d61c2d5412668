import { parseRewards } from '#data/item/rewardText';
import { type InvestPointRef, InvestRefMgr } from './InvestRefMgr';

/** Conditions in a town that affect the cost and output of its map points. */
export interface TownConditions {
  /** Number of occupied map points in the town. `own` counts only those of the player's guild. */
  readonly held: number;
  readonly own: number;
  /** Weather id; 0 if there is none. */
  readonly weather: number;
  readonly blessing: boolean;
}

/** Factor in the ids of teams. The id of a team is the player's id times this factor, plus the team's number. */
export const TEAM_IDS_PER_PLAYER = 1000;

const toFraction = (effect = 0): number => effect * 0.0001;
const refs = (): InvestRefMgr => InvestRefMgr.it;

// Effects on a map point's cost and output, and on the money that a team can carry. 0.1 adds 10 %.

/** Increase of map point costs, as a fraction. `days` is the age of the youngest competing server. */
export const serverAgeCostEffect = (days: number): number => toFraction(refs().getCoinRef(days)?.coefficient);
/** How much more money a team can carry, as a fraction. `days` is the age of the youngest competing server. */
export const serverAgeCarryEffect = (days: number): number => toFraction(refs().getCoinRef(days)?.bringCoefficient);
/** How much more money a team can carry, as a fraction. `level` is the sum of its partners' levels. */
export const levelCarryEffect = (level: number): number => toFraction(refs().getTalentLevelRefs(level)?.coefficient);
/** Extra cost of a map point as a fraction, by the number of occupied map points in its town (`held`). */
export const crowdCostEffect = (held: number): number =>
  held > 0 ? toFraction(refs().getSameTeamSubRef(held)?.effect) : 0;
/** Extra output for a guild as a fraction, by the number of map points that it holds in the town (`own`). */
export const guildOutputEffect = (own: number): number =>
  own > 0 ? toFraction(refs().getSameTeamAddRef(own)?.effect) : 0;
/** Change of map point costs by the weather with this id, as a fraction. 0 without special weather. */
export const weatherCostEffect = (weather: number): number => toFraction(refs().getWeatherRef(weather)?.costEffect);
/** Change of a map point's output by the weather with this id, as a fraction. 0 without special weather. */
export const weatherOutputEffect = (weather: number): number => toFraction(refs().getWeatherRef(weather)?.addEffect);
/** Increase of a map point's output while the town has a blessing, as a fraction. */
export const blessingOutputEffect = (blessing: boolean): number =>
  blessing ? toFraction(refs().getConfig().blessingAddEffect) : 0;

// Amounts of money and goods. Round down only the final amount, after applying all effects.

/** Minimum money that a team must take along to occupy a map point. */
export const minCarriedMoney = ({ cost }: InvestPointRef, days: number): number =>
  Math.floor(cost * (1 + serverAgeCostEffect(days)) * refs().getConfig().minHandup);

/** Maximum money that a team can carry, by its partners' total level and the youngest competing server's age. */
export const maxCarriedMoney = (level: number, days: number): number =>
  Math.floor(refs().getConfig().baseBringCoin * (1 + serverAgeCarryEffect(days)) * (1 + levelCarryEffect(level)));

/** Minimum and maximum money to add to a team that moves to a map point and already carries `had`. */
export function carryBounds(
  point: InvestPointRef,
  level: number,
  days: number,
  had: number,
): readonly [least: number, most: number] {
  return [Math.max(0, minCarriedMoney(point, days) - had), maxCarriedMoney(level, days) - had];
}

/** Money that a team pays per minute to hold a map point. */
export const costPerMinute = ({ cost }: InvestPointRef, days: number, { held, weather }: TownConditions): number =>
  Math.floor(cost * (1 + serverAgeCostEffect(days)) * (1 + crowdCostEffect(held)) * (1 + weatherCostEffect(weather)));

/** Goods that a map point produces per minute, including weather, blessing and the bonus for the guild's points. */
export const outputPerMinute = ({ output }: InvestPointRef, { own, weather, blessing }: TownConditions): number =>
  Math.floor(
    (parseRewards(output)[0]?.count ?? 0) *
      (1 + weatherOutputEffect(weather) + blessingOutputEffect(blessing)) *
      (1 + guildOutputEffect(own)),
  );

// Strength (`operate`) and money (`coin`) of one side in a battle

interface Side {
  readonly operate: number;
  readonly coin: number;
}

const HALF = 0.5;

/** Calculates the result of a battle. The side with the higher product of strength and money wins. */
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

/** Splits a team's money loss by its partners' strength. The last share is the remainder and can be negative. */
export function splitLoss(strengths: readonly number[], total: number): number[] {
  const sum = strengths.reduce((all, one) => all + one, 0);
  const first = strengths
    .slice(0, -1)
    .map((one) => Math.ceil(sum > 0 ? (one * total) / sum : total / strengths.length));
  return strengths.length > 0 ? [...first, total - first.reduce((all, one) => all + one, 0)] : [];
}

/** Daily periods in which the blessing (a bonus on output) is active, in minutes after midnight. */
export const blessingPeriods = (): (readonly [from: number, to: number])[] =>
  refs()
    .getConfig()
    .blessingTime.split('#')
    .filter(Boolean)
    .map((window) => {
      const [from = 0, to = 0] = window.split('_').map(Number);
      return [from, to] as const;
    });

/** Whether towns have the blessing at this time of the day, in minutes after midnight. */
export const isBlessingTime = (minute: number): boolean =>
  blessingPeriods().some(([from, to]) => from <= minute && minute < to);
