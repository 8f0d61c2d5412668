import { share } from '#framework/util/share';

const WHOLE = 10_000;
const LEAST_RATE = 20;
const MOST_RATE = 100;

interface Priced {
  readonly powerRequire: readonly number[];
  readonly forwardCost: readonly number[];
}

interface Level {
  readonly stageRefId: number;
  readonly chapterRefId: number;
  readonly nextStageRefId: number;
  readonly stepIds: string;
}

/** Attributes of a partner that can give a bonus on errands. */
export interface ErrandPartner {
  readonly country: number;
  readonly growingType: number;
  readonly sex: number;
}

/** Partner attribute that must have the required value, for each kind of errand bonus. */
const BONUS_ATTRIBUTES: Readonly<Record<number, keyof ErrandPartner>> = { 1: 'country', 2: 'growingType', 3: 'sex' };

/** Ids of a level's steps, in walking order. */
export const parseStepIds = ({ stepIds }: Pick<Level, 'stepIds'>): number[] =>
  stepIds ? stepIds.split('#').map(Number) : [];

/** Index of a step's price range: the number of power `limits` that the line-up reaches. 0 is the most expensive. */
export const priceBand = (power: number, limits: readonly number[]): number =>
  limits.filter((limit) => power >= limit).length;

/** Positions on the power gauge at which the price ranges begin, from 0 to `GAUGE`. */
const phaseInterval = [0, 116, 199, 280, 362, 397] as const;
const GAUGE = 397;

/** Filled part of the power gauge, from 0 to 1. */
export function powerGaugeFill(power: number, limits: readonly number[]): number {
  const band = priceBand(power, limits);
  if (band >= limits.length) return phaseInterval[4] / GAUGE;
  const [low, high] = [limits[band - 1] ?? 0, limits[band]!];
  const [from = 0, to = 0] = phaseInterval.slice(band);
  return (from + ((power - low) / (high - low)) * (to - from)) / GAUGE;
}

/** Price of a story step for a line-up with this power. `change` is in ten-thousandths: -2000 is 20% off. */
export function stepPrice({ powerRequire, forwardCost }: Priced, power: number, change = 0): number {
  return share(forwardCost[priceBand(power, powerRequire)] ?? 0, WHOLE + change);
}

/** Returns a partner's power for an errand, including bonuses, and the chance of success in percent. */
export function rateStoryErrand(
  power: number,
  who: ErrandPartner,
  buff: readonly (readonly number[])[] | null,
  required: number,
): { readonly power: number; readonly rate: number } {
  const more = (buff ?? []).reduce(
    (sum, [kind = 0, value, percent = 0]) =>
      BONUS_ATTRIBUTES[kind] && who[BONUS_ATTRIBUTES[kind]] === value ? sum + percent : sum,
    0,
  );
  const strength = Math.floor((power * (100 + more)) / 100);
  const rate = required > 0 ? Math.floor((strength * 100) / required) : MOST_RATE;
  return { power: strength, rate: Math.min(MOST_RATE, Math.max(LEAST_RATE, rate)) };
}

/** Whether the next level belongs to another chapter or doesn't exist. */
export const endsChapter = (stage: Level, next: Level | null | undefined): boolean =>
  !next || next.chapterRefId !== stage.chapterRefId;

/** Whether the player has finished the whole story: `step` is then higher than the last level's number of steps. */
export const isStoryOver = (stage: Level, step: number): boolean =>
  stage.nextStageRefId <= 0 && step > parseStepIds(stage).length;
