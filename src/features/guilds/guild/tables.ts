import { table } from '#data/ref/table';

/** Guild levels: the experience that each level needs, and how many members it allows. */
export const guildLevelRef = table('GuildLevelRef', 'refId', {
  refId: 'int',
  guildExp: 'int',
  memberLimit: 'int',
  vicePresidentLimit: 'int',
  eliteLimit: 'int',
  /** Maximum number of members who may construct on one day. */
  dailyGuildPeopleLimit: 'int',
});

/** Emblems that guilds can choose as their badge. `guildLevel` is the level that unlocks the emblem. */
export const guildBadgeRef = table('GuildBadgeRef', 'refId', {
  refId: 'int',
  resources: 'str@getGuildBadge',
  guildLevel: 'int',
});

/** Guild technologies. Type 1 raises construction rewards, 2 lowers a shop's hiring prices, 3 strengthens partners. */
export const guildSkillRef = table('GuildSkillRef', 'refId', {
  refId: 'int',
  type: 'int',
  effectTarget: 'int',
  icon: 'str@getSkill',
  name: 'text',
  maxLevel: 'int',
});

/**
 * Levels of each guild technology, from 0. `cost` is the price of the next level. `effectDesc` is the effect in
 * ten-thousandths or, for partners, a list of attribute bonuses.
 */
export const guildSkillLevelRef = table('GuildSkillLevelRef', ['guildSkillRefId', 'level'], {
  guildSkillRefId: 'int>GuildSkillRef',
  level: 'int',
  effectDesc: 'str',
  desc: 'text',
  cost: 'reward',
});

/** Maximum level of each technology at each guild level; 0 while the technology is locked. */
export const guildSkillLevelLimitRef = table('GuildSkillLevelLimitRef', ['refId', 'guildSkillRefId'], {
  refId: 'int>GuildLevelRef',
  guildSkillRefId: 'int>GuildSkillRef',
  maxLevel: 'int',
});

/**
 * Ways in which members contribute to their guild's construction. `count`: uses per player and day. A way is free for
 * players with the monthly card that has the same `refId`. `monthlyCardId` only determines which card is advertised.
 */
export const guildConstructionRef = table('GuildConstructionRef', 'refId', {
  refId: 'int',
  name: 'text',
  guildExp: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
  monthlyCardId: 'int>MonthlyCardRef',
});

/** Daily reward boxes for construction, unlocked by the guild experience that members earn together on one day. */
export const guildConstructionBoxRef = table('GuildConstructionBoxRef', 'refId', {
  refId: 'int',
  targetDailyGuildExp: 'int',
  reward: 'reward',
});

/** Weekly guild bosses. `battleReward` is for each attack, `reward` for each member after the boss's defeat. */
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
