import { table } from '#data/ref/table';

/** Partners that players can get in exchange for tokens. Each `type` has its own page and token. */
export const bigFourTalentExchangeRef = table('BigFourTalentExchangeRef', 'refId', {
  refId: 'int',
  type: 'int',
  reward: 'reward',
  cost: 'reward',
  img: 'str@getPaintingLargeBase',
});
