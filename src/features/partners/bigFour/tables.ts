import { table } from '#data/ref/table';

/** Partners to be had for tokens; each `type` has a page and a token of its own. */
export const bigFourTalentExchangeRef = table('BigFourTalentExchangeRef', 'refId', {
  refId: 'int',
  type: 'int',
  reward: 'reward',
  cost: 'reward',
  img: 'str@getPaintingLargeBase',
});
