import { table } from '#data/ref/table';

/** Settings of all feasts. Times are in seconds; `defaultOpenTime` counts from Monday 00:00. */
export const guildFeastConfigRef = table('GuildFeastConfigRef', [], {
  /** Number of votes for each member. */
  voteNum: 'int',
  /** Maximum number of candidates shown during enrolment. */
  displayApplyNum: 'int',
  /** Maximum number of guests shown in the hall. */
  displayFeastNum: 'int',
  /** Maximum number of reminders for each dish. */
  taskTipsCount: 'int',
  defaultOpenTime: 'int',
  feastSustainTime: 'int',
  /** Time between two dishes. */
  foodIntervalTime: 'int',
  feastBaseReward: 'reward',
  feastBaseRewardInterval: 'int',
  baseRewardCount: 'int',
  feastHostReward: 'reward',
  fireworksReward: 'reward',
  fireworksSeeReward: 'reward',
  fireworksPrice: 'reward',
});

/** The four stages of the week. `endTime` is in seconds since Monday 00:00. */
export const guildFeastTimeRef = table('GuildFeastTimeRef', 'refId', { refId: 'int', name: 'text', endTime: 'int' });

/**
 * Dishes for which members donate items, served in the order of their ids. `order` is the quality, which sets the
 * colour.
 */
export const guildFeastTaskRef = table('GuildFeastTaskRef', 'refId', {
  refId: 'int',
  name: 'text',
  desc: 'text',
  icon: 'str@getItem',
  order: 'int',
  itemId: 'int>ItemRef',
  count: 'int',
  reward: 'reward',
  /** Message for players who have no item to donate. */
  tips: 'text',
  targetLocation: 'str>GetAwayRef',
});

export const guildFeastDonateRef = table('GuildFeastDonateRef', 'refId', {
  refId: 'int',
  title: 'text',
  count: 'int',
  reward: 'reward',
});
