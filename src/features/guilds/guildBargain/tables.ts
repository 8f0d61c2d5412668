import { table } from '#data/ref/table';

/** Goods and rules of the guild bargain. Only the first row is used. */
export const guildBargainGiftRef = table('GuildBargainGiftRef', 'refId', {
  refId: 'int',
  /** Initial price in diamonds. */
  price: 'int',
  reward: 'reward',
  /** Maximum number of members who can haggle. */
  limit: 'int',
  /** Duration of a bargain in seconds. */
  duration: 'int',
  /** Texts after the player has haggled: `dialogue1` stays in the view, `dialogue2` appears once in a dialog. */
  dialogue1: 'text',
  dialogue2: 'text',
});
