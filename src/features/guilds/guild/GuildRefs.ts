/*
 * Gives the client lookups by id over the guild tables, and row types for the code that uses them.
 * Two tables are keyed by a pair of numbers joined into a text, so their managers are subclasses
 * that build this key. `skillRows` passes three of the managers to the rule functions, which
 * therefore don't depend on how the client loads its tables.
 */
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import type { GuildSkillTables } from './GuildRules';
import {
  guildBadgeRef,
  guildBossRankRewardRef,
  guildBossRef,
  guildConstructionBoxRef,
  guildConstructionRef,
  guildLevelRef,
  guildSkillLevelLimitRef,
  guildSkillLevelRef,
  guildSkillRef,
} from './tables';

export type GuildLevelRef = RowOf<typeof guildLevelRef>;
export type GuildBadgeRef = RowOf<typeof guildBadgeRef>;
export type GuildConstructionRef = RowOf<typeof guildConstructionRef>;
export type GuildConstructionBoxRef = RowOf<typeof guildConstructionBoxRef>;
export type GuildBossRef = RowOf<typeof guildBossRef>;
export type GuildSkillRef = RowOf<typeof guildSkillRef>;
export type GuildSkillLevelRef = RowOf<typeof guildSkillLevelRef>;
export type GuildSkillLevelLimitRef = RowOf<typeof guildSkillLevelLimitRef>;

export const GuildLevelRefMgr = refs(guildLevelRef, { id: 'getGuildLevelRefById', all: 'getAllRefs' });
export const GuildBadgeRefMgr = refs(guildBadgeRef, { id: 'getGuildBadgeRefById', all: 'getGuildBadgeRefList' });
export const GuildConstructionRefMgr = refs(guildConstructionRef, { id: 'getGuildConstructionRefById' });
export const GuildConstructionBoxRefMgr = refs(guildConstructionBoxRef, {
  id: 'getGuildConstructionBoxRefById',
  all: 'getGuildConstructionBoxRefList',
});
export const GuildBossRankRewardRefMgr = refs(guildBossRankRewardRef, {
  id: 'getGuildBossRankRewardRefById',
  all: 'getGuildBossRankRewardRefList',
});
export const GuildBossRefMgr = refs(guildBossRef, { id: 'getGuildBossRefById', all: 'getAllRefs' });
export const GuildSkillRefMgr = refs(guildSkillRef, { id: 'getGuildSkillRefById', all: 'getGuildSkillList' });

export class GuildSkillLevelRefMgr extends refs(guildSkillLevelRef, { id: 'rowOf' }) {
  /**
   * Typed as the subclass, so that callers of `it` also see the lookup by two numbers.
   */
  static override get it(): GuildSkillLevelRefMgr {
    return singleton(this);
  }

  /**
   * Skill 3 at level 12 has the key `3_12`. `GuildTechnologyShowVO` takes null for the next level
   * as the end of the table.
   */
  getGuildSkillLevelRefById = (skill: number, level: number): GuildSkillLevelRef | null =>
    this.rowOf(`${skill}_${level}`);
}

export class GuildSkillLevelLimitRefMgr extends refs(guildSkillLevelLimitRef, {
  id: 'rowOf',
  all: 'getAllRefs',
}) {
  static override get it(): GuildSkillLevelLimitRefMgr {
    return singleton(this);
  }

  /**
   * The guild level comes first here, then the skill: guild level 5 and skill 2 give `5_2`. Both
   * are plain numbers, so the compiler won't notice if they are swapped.
   */
  getGuildSkillLevelLimitRefById = (guildLevel: number, skill: number): GuildSkillLevelLimitRef | null =>
    this.rowOf(`${guildLevel}_${skill}`);
}

/** The client's tables of guild technologies ("skills"), in the form that the functions of `GuildRules` expect. */
export const skillRows: GuildSkillTables = {
  // Each function asks for its manager only when called, so importing this module doesn't request
  // an instance.
  skill: (refId) => GuildSkillRefMgr.it.getGuildSkillRefById(refId),
  level: (refId, level) => GuildSkillLevelRefMgr.it.getGuildSkillLevelRefById(refId, level),
  limit: (guildLevel, refId) => GuildSkillLevelLimitRefMgr.it.getGuildSkillLevelLimitRefById(guildLevel, refId),
};
