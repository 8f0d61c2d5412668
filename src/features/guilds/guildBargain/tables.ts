import { table } from '#data/ref/table';

/** What the guild haggles over: the first row counts. */
export const guildBargainGiftRef = table('GuildBargainGiftRef', 'refId', {
  refId: 'int',
  /** In diamonds, before anybody has haggled. */
  price: 'int',
  reward: 'reward',
  /** The most members who can haggle. */
  limit: 'int',
  /** Seconds. */
  duration: 'int',
  /** Said to who has haggled: in the view, and at the moment itself. */
  dialogue1: 'text',
  dialogue2: 'text',
});
