import { type Row, table } from '#data/ref/table';

/** The server keeps under this key which groups she has finished. */
export const PROGRESS = 'GuideKey';

/** What a step may need besides its columns. */
export interface GuideInfo {
  /** The step's action, by its name. */
  readonly external?: string;
  /** Opens with the step. */
  readonly mediatorName?: string;
  /** Closes with the step, and stays closed as long as that is due. */
  readonly closeMediatorName?: string;
  /** Of a first step: how often its group may start. Of a step that hires: how many workers end it. */
  readonly triggerCount?: number;
  /** A level of the story, a shop, or an item. */
  readonly refId?: number;
  readonly fnId?: number;
  readonly buildingName?: string;
  readonly storyId?: number;
  /** The main city leaves the dialog of the main task to the step. */
  readonly isMainTaskDialog?: number | string;
  /** Draws go without their animation. */
  readonly isAnimation?: number | string;
}

const columns = {
  /**
   * Grows along the guide. Whoever did the last step of a group is past that group, so it keeps its number: for one more
   * step, those before it move down.
   */
  refId: 'int',
  group: 'int',
  order: 'int',
  /** The control that the step points at, or 0. */
  uiId: 'int',
  triggerType: 'int',
  triggerId: 'int',
  triggerState: 'int',
  skipType: 'int',
  tipType: 'int',
  tipLayout: 'int',
  desc: 'text',
  /** 1: her progress is kept as soon as the step is done. */
  must: 'int',
  /** So many taps end the step. */
  exeCount: 'int',
  /** Where she goes on in a later visit: an auxiliary group that leads back, -1 to leave the step out, or both. */
  resetRefId: 'str',
  closeAutoFight: 'int',
  exeInfo: 'json',
} as const;

/** The steps of the guide; those of a group follow each other. */
export const guideNewRef = table('GuideNewRef', 'refId', columns);

/** Steps that lead back into a group which she left in the middle. */
export const guideNewAuxiliaryRef = table('GuideNewAuxiliaryRef', 'refId', columns);

export type GuideRow = Omit<Row<typeof columns>, 'exeInfo'> & { readonly exeInfo: GuideInfo | null };
