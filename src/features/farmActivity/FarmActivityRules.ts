import type { RowOf } from '#data/ref/table';
import type { farmActivityGiftRef, farmActivityTaskRef } from './tables';

/** The tables of the harvest contest in the words of all activities, for client and world. */

export const giftOf = ({ giftId: refId, buyLimit: most, cost, ...row }: RowOf<typeof farmActivityGiftRef>) => ({
  ...row,
  refId,
  most,
  ...(cost && { price: cost }),
});

export const taskOf = ({ refId, ...row }: RowOf<typeof farmActivityTaskRef>) => ({
  ...row,
  sevenDayGoalTaskRefId: refId,
  days: 0,
});
