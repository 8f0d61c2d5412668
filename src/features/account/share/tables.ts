import { table } from '#data/ref/table';

/** Daily limits, rewards and share cards for each way to share the game, by `CmdShareType`. */
export const shareConfigRef = table('ShareConfigRef', 'refId', {
  refId: 'int',
  shareCount: 'int',
  /** Cooldown in seconds between two shares. */
  CDTime: 'int',
  reward: 'reward',
  /** Titles of the share cards, as a JSON list. `imgId` and `imgUrl` are JSON lists, too. */
  title: 'text',
  imgId: 'str',
  imgUrl: 'str',
});

/** Tasks that reward players for the combined progress of their invited friends. */
export const shareTaskRef = table('ShareTaskRef', 'refId', {
  refId: 'int',
  type: 'int',
  count: 'int',
  desc: 'text',
  reward: 'reward',
});
