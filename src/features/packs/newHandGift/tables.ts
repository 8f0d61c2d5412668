import { table } from '#data/ref/table';

/** Pack for new players. Each player can buy it once, within `time` seconds after the offer appears. */
export const newHandGiftRef = table('NewHandGiftRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  productId: 'int',
  time: 'int',
});
