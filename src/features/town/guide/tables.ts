import { type Row, table } from '#data/ref/table';

/** Key under which the server stores the completed steps of each group. */
export const GUIDE_PROGRESS_KEY = 'GuideKey';

/** Optional parameters of a step, in addition to its columns. */
export interface GuideStepParams {
  /** Name of the step's action. */
  readonly external?: string;
  /** View that opens with the step. */
  readonly mediatorName?: string;
  /** View that closes when the step begins, and can't be opened until it is done. */
  readonly closeMediatorName?: string;
  /** In a first step: how often its group may start. In a hiring step: number of workers that completes it. */
  readonly triggerCount?: number;
  /** Id of a story level, a shop or an item. */
  readonly refId?: number;
  readonly fnId?: number;
  readonly buildingName?: string;
  readonly storyId?: number;
  /** 1: the main city doesn't open the main task's dialog, because the step does. */
  readonly isMainTaskDialog?: number | string;
  /** 1: a free draw at the wish tree skips its animation. */
  readonly isAnimation?: number | string;
}

const columns = {
  /**
   * Ascending along the guide. Saved progress names the last step of a completed group, so that step must keep its id:
   * to insert a step, renumber those before it.
   */
  refId: 'int',
  group: 'int',
  order: 'int',
  /** Guide id of the control that the step points to, or 0. */
  uiId: 'int',
  triggerType: 'int',
  triggerId: 'int',
  triggerState: 'int',
  skipType: 'int',
  tipType: 'int',
  tipLayout: 'int',
  desc: 'text',
  /** 1: saves the player's progress as soon as the step is done. */
  must: 'int',
  /** Number of taps that complete the step. */
  exeCount: 'int',
  /**
   * Applied when the player returns to an interrupted step: id of an auxiliary group to play first, -1 to skip the
   * step, or both, separated by a comma.
   */
  resetRefId: 'str',
  closeAutoFight: 'int',
  exeInfo: 'json',
} as const;

/** Steps of the guide. Those of a group are played one after the other. */
export const guideNewRef = table('GuideNewRef', 'refId', columns);

/** Auxiliary steps that lead the player back to an interrupted group. */
export const guideNewAuxiliaryRef = table('GuideNewAuxiliaryRef', 'refId', columns);

export type GuideRow = Omit<Row<typeof columns>, 'exeInfo'> & { readonly exeInfo: GuideStepParams | null };
