import { type Row, table } from '#data/ref/table';

/** Key under which the server stores the last completed step of each group in the guide. */
export const GUIDE_PROGRESS_KEY = 'GuideKey';

/** Optional parameters of a guide step, from the JSON in the column `exeInfo`. */
export interface GuideStepParams {
  /** Name of the action that the step performs: one of `guideActionNames`. */
  readonly external?: string;
  /** Name of the view that the step needs. The guide opens this view. */
  readonly mediatorName?: string;
  /** Name of a view that closes when the step begins, and can't be opened until the step is done. */
  readonly closeMediatorName?: string;
  /**
   * In the first step of a group: how often the group may start. In a step about hiring: number of workers that the
   * player must have.
   */
  readonly triggerCount?: number;
  /** Id of the story level to enter, the shop that needs workers, or the item to tap. */
  readonly refId?: number;
  readonly fnId?: number;
  readonly buildingName?: string;
  readonly storyId?: number;
  /** 1 = the main city doesn't open the main task's dialog during this step, because the step opens it. */
  readonly isMainTaskDialog?: number | string;
  /** 1 = in this step, a free draw at the wish tree (a lottery) starts without the player's swipe. */
  readonly isAnimation?: number | string;
}

const columns = {
  /**
   * Step id. Ids ascend in the order of the guide. Never change the id of a group's last step: the saved progress of
   * players contains it. Other steps may be renumbered, for example to insert a step.
   */
  refId: 'int',
  group: 'int',
  order: 'int',
  /** Guide id of the control that the step points to; 0 if the step has no control. */
  uiId: 'int',
  triggerType: 'int',
  triggerId: 'int',
  triggerState: 'int',
  skipType: 'int',
  tipType: 'int',
  tipLayout: 'int',
  desc: 'text',
  /** 1 = saves the player's progress after this step. The last step of a group always does. */
  must: 'int',
  /** Number of taps that complete the step. */
  exeCount: 'int',
  /**
   * How an interrupted group continues at this step after a login. A positive number is the id of an auxiliary group to
   * play first, -1 skips the step. "5,-1" does both.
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
