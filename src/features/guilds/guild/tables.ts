import { table } from '#data/ref/table';

/** Guild levels: the experience at which each is reached, and its limits. */
export const guildLevelRef = table('GuildLevelRef', 'refId', {
  refId: 'int',
  guildExp: 'int',
  memberLimit: 'int',
  vicePresidentLimit: 'int',
  eliteLimit: 'int',
  /** Maximum number of members who may construct on one day. */
  dailyGuildPeopleLimit: 'int',
});

export const guildBadgeRef = table('GuildBadgeRef', 'refId', {
  refId: 'int',
  resources: 'str@getGuildBadge',
  guildLevel: 'int',
});

/**
 * Guild technologies. Type 1 raises construction rewards, 2 lowers hiring prices in a shop, 3 strengthens the partners
 * of a country.
 */
export const guildSkillRef = table('GuildSkillRef', 'refId', {
  refId: 'int',
  type: 'int',
  effectTarget: 'int',
  icon: 'str@getSkill',
  name: 'text',
  maxLevel: 'int',
});

/**
 * Technology levels, from 0. `effectDesc` is in ten-thousandths or, for type 3, a list of attribute bonuses. `cost` is
 * the price of the next level.
 */
export const guildSkillLevelRef = table('GuildSkillLevelRef', ['guildSkillRefId', 'level'], {
  guildSkillRefId: 'int>GuildSkillRef',
  level: 'int',
  effectDesc: 'str',
  desc: 'text',
  cost: 'reward',
});

/** Maximum level of each technology by guild level; 0 while it is locked. */
export const guildSkillLevelLimitRef = table('GuildSkillLevelLimitRef', ['refId', 'guildSkillRefId'], {
  refId: 'int>GuildLevelRef',
  guildSkillRefId: 'int>GuildSkillRef',
  maxLevel: 'int',
});

/** Ways to construct, `count` times a day each. Free for owners of the monthly card with the same id. */
export const guildConstructionRef = table('GuildConstructionRef', 'refId', {
  refId: 'int',
  name: 'text',
  guildExp: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
  monthlyCardId: 'int>MonthlyCardRef',
});

/** Boxes that unlock one after the other as all members' construction of a day adds up. */
export const guildConstructionBoxRef = table('GuildConstructionBoxRef', 'refId', {
  refId: 'int',
  targetDailyGuildExp: 'int',
  reward: 'reward',
});

/** Guild bosses of a week, in their order: `battleReward` for each attack, `reward` for the defeat. */
export const guildBossRef = table('GuildBossRef', 'refId', {
  refId: 'int',
  name: 'text',
  enemyId: 'int',
  battleReward: 'reward',
  reward: 'reward',
});

/** Rewards of the weekly boss damage ranking, by guild level and rank. */
export const guildBossRankRewardRef = table('GuildBossRankRewardRef', 'refId', {
  refId: 'int',
  guildLevel: 'int>GuildLevelRef',
  rank: 'str',
  reward: 'reward',
});
