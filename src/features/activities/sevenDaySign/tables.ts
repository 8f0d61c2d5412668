import { table } from '#data/ref/table';

/** A gift for each of her first seven days in the game. */
export const sevenSignRef = table('SevenSignRef', 'refId', {
  /** The day, from 1. */
  refId: 'int@getSevenSignDay',
  /** The thing or person that stands for the gift. */
  icon: 'str>ItemRef',
  reward: 'reward',
});
