import { table } from '#data/ref/table';

/** Limits, rewards and cards of each kind of sharing, by `CmdShareType`. */
export const shareConfigRef = table('ShareConfigRef', 'refId', {
  refId: 'int',
  shareCount: 'int',
  /** Seconds between two shares. */
  CDTime: 'int',
  reward: 'reward',
  /** JSON list with an entry for each card, like `imgId` and `imgUrl`. */
  title: 'text',
  imgId: 'str',
  imgUrl: 'str',
});

/** Tasks that reward players for what their invited friends reach together. */
export const shareTaskRef = table('ShareTaskRef', 'refId', {
  refId: 'int',
  type: 'int',
  count: 'int',
  desc: 'text',
  reward: 'reward',
});
