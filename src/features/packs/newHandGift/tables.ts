import { table } from '#data/ref/table';

/** What a new player can buy once, for `time` seconds from when the server says so. */
export const newHandGiftRef = table('NewHandGiftRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  productId: 'int',
  time: 'int',
});
