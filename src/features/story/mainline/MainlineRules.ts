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

/** Who can be sent on an errand. */
export interface Errand {
  readonly country: number;
  readonly growingType: number;
  readonly sex: number;
}

/** What an errand's bonuses ask about, by their kind. */
const ASKED: Readonly<Record<number, keyof Errand>> = { 1: 'country', 2: 'growingType', 3: 'sex' };

/** In walking order. */
export const stepsOf = ({ stepIds }: Pick<Level, 'stepIds'>): number[] =>
  stepIds ? stepIds.split('#').map(Number) : [];

/** How many of the ascending limits are reached. */
export const bandOf = (power: number, limits: readonly number[]): number =>
  limits.filter((limit) => power >= limit).length;

/** Where the limits of the price bands stand on the gauge of her power, in points. */
const phaseInterval = [0, 116, 199, 280, 362, 397] as const;
const GAUGE = 397;

/** How far the gauge of her power is filled. */
export function strengthOf(power: number, limits: readonly number[]): number {
  const band = bandOf(power, limits);
  if (band >= limits.length) return phaseInterval[4] / GAUGE;
  const [low, high] = [limits[band - 1] ?? 0, limits[band]!];
  const [from = 0, to = 0] = phaseInterval.slice(band);
  return (from + ((power - low) / (high - low)) * (to - from)) / GAUGE;
}

/** The stronger her partners, the cheaper a step. `change` comes from cards, in ten-thousandths. */
export function stepPrice({ powerRequire, forwardCost }: Priced, power: number, change = 0): number {
  return share(forwardCost[bandOf(power, powerRequire)] ?? 0, WHOLE + change);
}

/** How strong somebody is for an errand, and how likely she succeeds, in per cent. */
export function errand(
  power: number,
  who: Errand,
  buff: readonly (readonly number[])[] | null,
  required: number,
): { readonly power: number; readonly rate: number } {
  const more = (buff ?? []).reduce(
    (sum, [kind = 0, value, percent = 0]) => (ASKED[kind] && who[ASKED[kind]] === value ? sum + percent : sum),
    0,
  );
  const strength = Math.floor((power * (100 + more)) / 100);
  const rate = required > 0 ? Math.floor((strength * 100) / required) : MOST_RATE;
  return { power: strength, rate: Math.min(MOST_RATE, Math.max(LEAST_RATE, rate)) };
}

/** The level after this one leads into another chapter, or there is none. */
export const endsChapter = (stage: Level, next: Level | null | undefined): boolean =>
  !next || next.chapterRefId !== stage.chapterRefId;

/** The passed last level of all comes back with one step more than it has. */
export const isStoryOver = (stage: Level, step: number): boolean =>
  stage.nextStageRefId <= 0 && step > stepsOf(stage).length;
