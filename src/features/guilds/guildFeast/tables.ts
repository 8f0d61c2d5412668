import { table } from '#data/ref/table';

/** Settings of the weekly guild feast. Times are in seconds; `defaultOpenTime` counts from Monday 00:00. */
export const guildFeastConfigRef = table('GuildFeastConfigRef', [], {
  /** Number of votes that each member can cast. */
  voteNum: 'int',
  /** Maximum number of candidates shown during enrolment. */
  displayApplyNum: 'int',
  /** Maximum number of guests shown in the hall. */
  displayFeastNum: 'int',
  /** Maximum number of reminders to donate for the same dish, counted for all members together. */
  taskTipsCount: 'int',
  defaultOpenTime: 'int',
  feastSustainTime: 'int',
  /** Seconds between the serving of two dishes. */
  foodIntervalTime: 'int',
  feastBaseReward: 'reward',
  feastBaseRewardInterval: 'int',
  baseRewardCount: 'int',
  feastHostReward: 'reward',
  fireworksReward: 'reward',
  fireworksSeeReward: 'reward',
  fireworksPrice: 'reward',
});

/** The four stages of a guild feast, which together last a week. `endTime` is in seconds since Monday 00:00. */
export const guildFeastTimeRef = table('GuildFeastTimeRef', 'refId', { refId: 'int', name: 'text', endTime: 'int' });

/**
 * Dishes of the guild feast, served in the order of their ids. `count`: items that members have to donate. `order`:
 * quality of the dish, shown as a colour.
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
  /** Message if the player owns none of the items for this dish. */
  tips: 'text',
  targetLocation: 'str>GetAwayRef',
});

/** Rewards for donating to the guild feast. Each one requires `count` donated items from the player. */
export const guildFeastDonateRef = table('GuildFeastDonateRef', 'refId', {
  refId: 'int',
  title: 'text',
  count: 'int',
  reward: 'reward',
});
