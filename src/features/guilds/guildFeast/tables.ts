import { table } from '#data/ref/table';

/** What all feasts have in common. Times are seconds; those of the week count from Monday's first one. */
export const guildFeastConfigRef = table('GuildFeastConfigRef', [], {
  /** Tickets of each member. */
  voteNum: 'int',
  /** Candidates who are shown while others may still enrol. */
  displayApplyNum: 'int',
  /** Guests who are shown in the hall. */
  displayFeastNum: 'int',
  /** How often a dish may be called to mind. */
  taskTipsCount: 'int',
  defaultOpenTime: 'int',
  feastSustainTime: 'int',
  /** Between two dishes. */
  foodIntervalTime: 'int',
  feastBaseReward: 'reward',
  feastBaseRewardInterval: 'int',
  baseRewardCount: 'int',
  feastHostReward: 'reward',
  fireworksReward: 'reward',
  fireworksSeeReward: 'reward',
  fireworksPrice: 'reward',
});

/** The four stages, and when each of them ends. */
export const guildFeastTimeRef = table('GuildFeastTimeRef', 'refId', { refId: 'int', name: 'text', endTime: 'int' });

/** The dishes, each on a table of its own, in the order in which they are served. */
export const guildFeastTaskRef = table('GuildFeastTaskRef', 'refId', {
  refId: 'int',
  name: 'text',
  desc: 'text',
  icon: 'str@getItem',
  order: 'int',
  itemId: 'int>ItemRef',
  count: 'int',
  reward: 'reward',
  /** Said to somebody who has nothing to give. */
  tips: 'text',
  targetLocation: 'str>GetAwayRef',
});

export const guildFeastDonateRef = table('GuildFeastDonateRef', 'refId', {
  refId: 'int',
  title: 'text',
  count: 'int',
  reward: 'reward',
});
