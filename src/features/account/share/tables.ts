import { table } from '#data/ref/table';

/** What sharing brings, by `CmdShareType`: how often a day, how long apart, and the cards that friends see. */
export const shareConfigRef = table('ShareConfigRef', 'refId', {
  refId: 'int',
  shareCount: 'int',
  /** Seconds between two shares. */
  CDTime: 'int',
  reward: 'reward',
  /** JSON texts of lists, with a card at each place. */
  title: 'text',
  imgId: 'str',
  imgUrl: 'str',
});

/** What inviters are rewarded for, by what those whom they invited reach together. */
export const shareTaskRef = table('ShareTaskRef', 'refId', {
  refId: 'int',
  type: 'int',
  count: 'int',
  desc: 'text',
  reward: 'reward',
});
