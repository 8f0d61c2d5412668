import { table } from '#data/ref/table';

/** Rewards of the patrol: type 1 by the grade of the player's best outfit, type 2 by the number of participants. */
export const guildNoctivagantRewardRef = table('GuildNoctivagantRewardRef', 'id', {
  /** In rows of type 1, this is also the grade, from 1. */
  id: 'int',
  type: 'int',
  /** Minimum score (type 1) or minimum number of participants (type 2). */
  param: 'int',
  desc: 'text',
  reward: 'reward',
});

export const guildNoctivagantTitleRef = table('GuildNoctivagantTitleRef', 'refId', {
  refId: 'int',
  title: 'text',
  clothingStageRefId: 'int>ClothingStageRef',
});
