import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { share } from '#framework/util/share';
import { isTextLengthValid } from '#framework/util/textLength';
import { CmdMemberType } from '#protocol/net';
import type { guildLevelRef, guildSkillLevelLimitRef, guildSkillLevelRef, guildSkillRef } from './tables';

// Jobs

const { PRESIDENT, VICE_PRESIDENT, ELITE, MEMBER } = CmdMemberType;

/**
 * Authority of a job: 4 for the president down to 1 for a plain member, 0 without a job. The job ids in messages count
 * the other way round.
 */
export const jobAuthority = (job: number): number => (job >= PRESIDENT && job <= MEMBER ? 5 - job : 0);

/**
 * Officers are the president and the vice presidents. They edit the guild's profile, recruit, and decide on
 * applications.
 */
export const isOfficer = (job: number): boolean => jobAuthority(job) > 2;

/** Whether a member may appoint or expel another one: officers may if the other's job is lower. */
export const mayManage = (own: number, other: number): boolean =>
  isOfficer(own) && jobAuthority(other) < jobAuthority(own);

/** Maximum number of reminders that one member can get for the same task. */
export const MAX_REMINDERS = 2;

/**
 * Whether a member may give another one this job, which has to be lower than the member's own. The presidency is handed
 * over instead, see `canBecomePresident`.
 */
export const mayAppoint = (own: number, other: number, job: number): boolean =>
  mayManage(own, other) && jobAuthority(job) > 0 && jobAuthority(job) < jobAuthority(own) && job !== PRESIDENT;

interface Presence {
  readonly type: number;
  readonly online: boolean;
  readonly offlineTime: number;
}

/**
 * Whether a member may become president: only vice presidents who were online within the last `longest` milliseconds.
 */
export const canBecomePresident = ({ type, online, offlineTime }: Presence, now: number, longest: number): boolean =>
  type === VICE_PRESIDENT && (online || offlineTime + longest > now);

/** Maximum number of members with this job at a guild level. */
export function maxJobHolders(level: RowOf<typeof guildLevelRef>, job: number): number {
  const { memberLimit, vicePresidentLimit, eliteLimit } = level;
  return { [PRESIDENT]: 1, [VICE_PRESIDENT]: vicePresidentLimit, [ELITE]: eliteLimit }[job] ?? memberLimit;
}

/** Row of the highest level that this experience reaches. */
export const findGuildLevel = <R extends { readonly guildExp: number }>(levels: readonly R[], exp: number): R =>
  levels.findLast(({ guildExp }) => guildExp <= exp) ?? levels[0]!;

/** Kinds of entries in the guild's log. */
export enum eGuildLog {
  founded = 1,
  joined = 2,
  left = 3,
  expelled = 4,
  appointed = 5,
  president = 6,
  level = 7,
  /** Clients request the technologies again when this entry arrives. */
  skill = 8,
  built = 9,
  boss = 10,
  /** Officers' clients request the applicants again when this entry arrives. */
  applied = 11,
}

export const isGuildNameValid = (name: string, least: number, most: number): boolean =>
  isTextLengthValid(name, least, most) && !name.includes(' ');

// Technologies

/**
 * Effects of technologies: more contribution for constructing, cheaper hiring in one shop, stronger partners of one
 * country.
 */
export enum eGuildSkill {
  building = 1,
  hiring = 2,
  partners = 3,
}

interface Learnt {
  readonly refId: number;
  readonly level: number;
}

/** Access to the technology tables, which client and server load in different ways. */
export interface SkillRows {
  skill(refId: number): RowOf<typeof guildSkillRef> | null | undefined;
  level(refId: number, level: number): RowOf<typeof guildSkillLevelRef> | null | undefined;
  limit(guildLevel: number, refId: number): RowOf<typeof guildSkillLevelLimitRef> | null | undefined;
}

const isFor = (rows: SkillRows, type: eGuildSkill, target: number) => (learnt: Learnt) => {
  const row = rows.skill(learnt.refId);
  return row?.type === type && row.effectTarget === target;
};

/**
 * Bonus on construction rewards or discount on hiring, in ten-thousandths. `target` is the shop; 0 for construction.
 */
export function skillEffect(rows: SkillRows, learnt: readonly Learnt[], type: eGuildSkill, target = 0): number {
  const one = learnt.find(isFor(rows, type, target));
  return one ? Number.parseInt(rows.level(one.refId, one.level)?.effectDesc ?? '', 10) || 0 : 0;
}

/** Contribution earned by constructing, raised by `effect` ten-thousandths. */
export const boostContribution = (contribution: number, effect: number): number => share(contribution, 10_000 + effect);

/** Attribute bonuses for partners from a country. Levels above the limit of the current guild level don't count. */
export const countryBonuses = (
  rows: SkillRows,
  learnt: readonly Learnt[],
  country: number,
  guildLevel: number,
): AttributeTriple[] =>
  learnt.filter(isFor(rows, eGuildSkill.partners, country)).flatMap(({ refId, level }) => {
    const most = rows.limit(guildLevel, refId)?.maxLevel ?? level;
    return JSON.parse(rows.level(refId, Math.min(most, level))?.effectDesc || '[]') as AttributeTriple[];
  });

/** Lowest guild level that unlocks a technology or, without `refId`, any of them; undefined if none does. */
export const skillUnlockLevel = (
  limits: readonly RowOf<typeof guildSkillLevelLimitRef>[],
  refId?: number,
): number | undefined => {
  const levels = limits.filter((row) => row.maxLevel > 0 && (refId ?? row.guildSkillRefId) === row.guildSkillRefId);
  return levels.length > 0 ? Math.min(...levels.map((row) => row.refId)) : undefined;
};

// Guild boss

/**
 * Hit points of a boss, which the game calls patience. `addRate` is in ten-thousandths and grows with the number of
 * members.
 */
export const maxBossHp = (hp: number, addRate: number): number => hp + Math.ceil((hp * addRate) / 10_000);

/** Remaining hit points in percent, with one decimal: 0 only after the defeat, 100 only before the first attack. */
export function bossHpPercent(full: number, damage: number): number {
  if (full <= 0) return 0;
  const left = Math.ceil((1000 * (full - damage)) / full) / 10;
  return Math.max(0, Math.min(left, damage > 0 ? 99.9 : 100));
}
