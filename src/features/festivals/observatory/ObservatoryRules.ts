import type { RowOf } from '#data/ref/table';
import type { observatoryStageRef, observatoryTaskRef } from './tables';

type Stage = RowOf<typeof observatoryStageRef>;

/** What client and world agree on about observatories. */

/** How an answer of the stars ends. */
export enum Ending {
  good = 1,
  bad = 2,
  normal = 3,
}

export const STORY = 1;
export const MOST_STARS = 3;
/** So many tries go at once. */
export const MOST_TRIES = 5;

/** The first and the last one are told, whatever they look like. */
export const isTold = ({ preStageRefId, nextStageRefId }: Stage): boolean => !preStageRefId || !nextStageRefId;

interface Passed {
  readonly passed: boolean;
  readonly starCount: number;
}

/** A stage opens with the one before it: a story that was heard, or a contest with a star. */
export function isOpen(
  { preStageRefId }: Stage,
  stageOf: (refId: number) => Stage | undefined,
  passedOf: (refId: number) => Passed | undefined,
): boolean {
  if (!preStageRefId) return true;
  const before = passedOf(preStageRefId);
  return stageOf(preStageRefId)?.preStageRefId ? (before?.starCount ?? 0) > 0 : !!before?.passed;
}

export const rewardsOf = ({ starReward1, starReward2, starReward3 }: Stage): string[] => [
  starReward1,
  starReward2,
  starReward3,
];

// Its tables in the words of all activities

export const questOf = ({ id: refId, type: what, count: target, ...row }: RowOf<typeof observatoryTaskRef>) => ({
  ...row,
  refId,
  finishCondition: { type: what, target },
});
