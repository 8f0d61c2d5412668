import { table } from '#data/ref/table';

/** What the night brings: type 1 by the grade of one's own best outfit, type 2 by how many came. */
export const guildNoctivagantRewardRef = table('GuildNoctivagantRewardRef', 'id', {
  /** Of type 1 also the grade, from 1 on. */
  id: 'int',
  type: 'int',
  /** The score, or the number of members, from which on a row counts. */
  param: 'int',
  desc: 'text',
  reward: 'reward',
});

export const guildNoctivagantTitleRef = table('GuildNoctivagantTitleRef', 'refId', {
  refId: 'int',
  title: 'text',
  clothingStageRefId: 'int>ClothingStageRef',
});
