import { table } from '#data/ref/table';

/** Settings of the guild's publicity campaign. The table has a single row. */
export const guildPublicityConfigRef = table('GuildPublicityConfigRef', 'refId', {
  refId: 'int',
  /** Minimum number of seconds between two invitations by the same player. */
  inviteCD: 'int',
  /** Number of free publicity trips per player and day. */
  freeCount: 'int',
  /** Item that each paid trip uses up, besides its price. The item is restored over time, up to `costCount`. */
  costItemId: 'int>ItemRef',
  costCount: 'int',
  singleDesc: 'text',
  coopDesc: 'text',
});

/** Tasks of the guild's publicity campaign. Each day has another task. */
export const guildPublicityRef = table('GuildPublicityRef', 'refId', {
  refId: 'int',
  /** Number of publicity trips that completes the task, counted for all members together. */
  count: 'int',
  /** Price of a trip after the free ones are used up: `singleCost` alone, `coopCost` with a partner. */
  singleCost: 'reward',
  coopCost: 'reward',
  name: 'text',
  desc: 'text',
  img: 'str@getGuildPublicity',
  /** Fame level of the task, from 1 (lowest) to 3. Selects the ribbon that is shown with the task. */
  order: 'int',
  publicityReward: 'reward',
});
