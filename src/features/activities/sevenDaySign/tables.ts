import { table } from '#data/ref/table';

/** Gifts for the first seven days on which the player logs in. */
export const sevenSignRef = table('SevenSignRef', 'refId', {
  /** Day, from 1 to 7. */
  refId: 'int@getSevenSignDay',
  /** Id of the item or partner that represents the gift. */
  icon: 'str>ItemRef',
  reward: 'reward',
});
