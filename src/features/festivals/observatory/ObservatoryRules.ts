import type { RowOf } from '#data/ref/table';
import type { observatoryStageRef, observatoryTaskRef } from './tables';

type Stage = RowOf<typeof observatoryStageRef>;

/** Rules of observatories, used by the client and the local server. */

/** Result of an astrology question: a bonus, a penalty or no change to today's contest scores. */
export enum AstrologyOutcome {
  good = 1,
  bad = 2,
  normal = 3,
}

/** `type` of stories in `observatoryStageRef`. Only for pictures: rules use `isStoryStage`. */
export const STORY_STAGE_TYPE = 1;
export const MAX_STAGE_STARS = 3;
/** Maximum number of quick attempts per request. They repeat a contest that the player has won with three stars. */
export const MAX_QUICK_ATTEMPTS = 5;

/** Whether a stage is a story instead of a contest: always the first and the last one, regardless of `type`. */
export const isStoryStage = ({ preStageRefId, nextStageRefId }: Stage): boolean => !preStageRefId || !nextStageRefId;

interface Passed {
  readonly passed: boolean;
  readonly starCount: number;
}

/** Whether a stage is unlocked. The stage before must be a read story, or a contest won with at least one star. */
export function isObservatoryStageOpen(
  { preStageRefId }: Stage,
  stageOf: (refId: number) => Stage | undefined,
  passedOf: (refId: number) => Passed | undefined,
): boolean {
  if (!preStageRefId) return true;
  const before = passedOf(preStageRefId);
  return stageOf(preStageRefId)?.preStageRefId ? (before?.starCount ?? 0) > 0 : !!before?.passed;
}

/** Reward texts for the first, second and third star of a stage. */
export const starRewardsOf = ({ starReward1, starReward2, starReward3 }: Stage): string[] => [
  starReward1,
  starReward2,
  starReward3,
];

/** Converts a task row to the column names that all activities share. */
export const normalizeObservatoryTask = ({
  id: refId,
  type: what,
  count: target,
  ...row
}: RowOf<typeof observatoryTaskRef>) => ({
  ...row,
  refId,
  finishCondition: { type: what, target },
});
