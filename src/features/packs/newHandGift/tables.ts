import { table } from '#data/ref/table';

/** Pack that new players can buy once, within `time` seconds after the server has opened it. */
export const newHandGiftRef = table('NewHandGiftRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  productId: 'int',
  time: 'int',
});
