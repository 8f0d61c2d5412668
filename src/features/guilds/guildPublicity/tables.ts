import { table } from '#data/ref/table';

/** One row with what holds for all publicity. */
export const guildPublicityConfigRef = table('GuildPublicityConfigRef', 'refId', {
  refId: 'int',
  /** Seconds between two invitations. */
  inviteCD: 'int',
  /** So many runs a day cost nothing. */
  freeCount: 'int',
  /** The counter of further runs, and how many of them come back by themselves. */
  costItemId: 'int>ItemRef',
  costCount: 'int',
  singleDesc: 'text',
  coopDesc: 'text',
});

/** What a guild does to become known, one thing a day. */
export const guildPublicityRef = table('GuildPublicityRef', 'refId', {
  refId: 'int',
  /** Runs of all members together until it is done. */
  count: 'int',
  /** Of a run that isn't free, alone or in a pair. */
  singleCost: 'reward',
  coopCost: 'reward',
  name: 'text',
  desc: 'text',
  img: 'str@getGuildPublicity',
  /** Its grade, from 1 to 3. */
  order: 'int',
  publicityReward: 'reward',
});
