import { table } from '#data/ref/table';

/** Settings of the guild's publicity, in a single row. */
export const guildPublicityConfigRef = table('GuildPublicityConfigRef', 'refId', {
  refId: 'int',
  /** Seconds between two invitations of a player. */
  inviteCD: 'int',
  /** Number of free runs a day. */
  freeCount: 'int',
  /** Item that further runs use up, and the number up to which it is restored over time. */
  costItemId: 'int>ItemRef',
  costCount: 'int',
  singleDesc: 'text',
  coopDesc: 'text',
});

/** Tasks of the guild's publicity. The task changes every day. */
export const guildPublicityRef = table('GuildPublicityRef', 'refId', {
  refId: 'int',
  /** Number of runs of all members together that completes the task. */
  count: 'int',
  /** Price of a run that isn't free, alone or in a pair. */
  singleCost: 'reward',
  coopCost: 'reward',
  name: 'text',
  desc: 'text',
  img: 'str@getGuildPublicity',
  /** Grade from 1 to 3, shown as a picture. */
  order: 'int',
  publicityReward: 'reward',
});
