import type { NormalClothing } from './NormalClothingProxy';

/** Its tasks are open on all days. */
export const questOf = ({ refId, ...row }: NormalClothing['quests'][number]) => ({
  ...row,
  sevenDayGoalTaskRefId: refId,
  days: 1,
});
