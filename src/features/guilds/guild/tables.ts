import { table } from '#data/ref/table';

/** What a guild may hold at each level, from the experience on at which it is reached. */
export const guildLevelRef = table('GuildLevelRef', 'refId', {
  refId: 'int',
  guildExp: 'int',
  memberLimit: 'int',
  vicePresidentLimit: 'int',
  eliteLimit: 'int',
  /** Members who may build on one day. */
  dailyGuildPeopleLimit: 'int',
});

export const guildBadgeRef = table('GuildBadgeRef', 'refId', {
  refId: 'int',
  resources: 'str@getGuildBadge',
  guildLevel: 'int',
});

/** What a guild can learn. Type 1 rewards building, 2 makes hiring cheaper in a shop, 3 strengthens the partners of a country. */
export const guildSkillRef = table('GuildSkillRef', 'refId', {
  refId: 'int',
  type: 'int',
  effectTarget: 'int',
  icon: 'str@getSkill',
  name: 'text',
  maxLevel: 'int',
});

/** From level 0 on. The effect is ten-thousandths, or for type 3 a list of bonuses; the cost is that of the next level. */
export const guildSkillLevelRef = table('GuildSkillLevelRef', ['guildSkillRefId', 'level'], {
  guildSkillRefId: 'int>GuildSkillRef',
  level: 'int',
  effectDesc: 'str',
  desc: 'text',
  cost: 'reward',
});

/** How far a guild of some level can bring each of them; 0 for not yet. */
export const guildSkillLevelLimitRef = table('GuildSkillLevelLimitRef', ['refId', 'guildSkillRefId'], {
  refId: 'int>GuildLevelRef',
  guildSkillRefId: 'int>GuildSkillRef',
  maxLevel: 'int',
});

/** Ways to build, so often a day each. Whoever has the monthly card of its id builds for nothing. */
export const guildConstructionRef = table('GuildConstructionRef', 'refId', {
  refId: 'int',
  name: 'text',
  guildExp: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
  monthlyCardId: 'int>MonthlyCardRef',
});

/** What all have built on one day fills these boxes, one after the other. */
export const guildConstructionBoxRef = table('GuildConstructionBoxRef', 'refId', {
  refId: 'int',
  targetDailyGuildExp: 'int',
  reward: 'reward',
});

/** Those whom a guild challenges in a week, in this order: what each challenge brings, and what their defeat does. */
export const guildBossRef = table('GuildBossRef', 'refId', {
  refId: 'int',
  name: 'text',
  enemyId: 'int',
  battleReward: 'reward',
  reward: 'reward',
});

/** What places among the members bring at the end of the week. */
export const guildBossRankRewardRef = table('GuildBossRankRewardRef', 'refId', {
  refId: 'int',
  guildLevel: 'int>GuildLevelRef',
  rank: 'str',
  reward: 'reward',
});
