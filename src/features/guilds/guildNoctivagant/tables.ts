import { table } from '#data/ref/table';

/** Rewards of the guild patrol. Type 1: for the player's best outfit. Type 2: for the number of participants. */
export const guildNoctivagantRewardRef = table('GuildNoctivagantRewardRef', 'id', {
  /** In rows of type 1, the id is also the grade of the outfit, from 1 (lowest) to 7. */
  id: 'int',
  type: 'int',
  /** Minimum for the reward: score of the player's best outfit (type 1) or number of participants (type 2). */
  param: 'int',
  desc: 'text',
  reward: 'reward',
});

/** Themes for the outfits in the guild patrol. Each day has another theme. */
export const guildNoctivagantTitleRef = table('GuildNoctivagantTitleRef', 'refId', {
  refId: 'int',
  title: 'text',
  clothingStageRefId: 'int>ClothingStageRef',
});
