import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { share } from '#framework/util/share';
import { isTextLengthValid } from '#framework/util/textLength';
import { CmdMemberType } from '#protocol/net';
import type { guildLevelRef, guildSkillLevelLimitRef, guildSkillLevelRef, guildSkillRef } from './tables';

const { PRESIDENT, VICE_PRESIDENT, ELITE, MEMBER } = CmdMemberType;

/**
 * Authority of a guild job: 4 for the president, 3 for vice presidents, 2 for elite members, 1 for plain members, 0
 * without a job. The ids in `CmdMemberType` run the other way: 1 is the president.
 */
export const jobAuthority = (job: number): number => (job >= PRESIDENT && job <= MEMBER ? 5 - job : 0);

/**
 * Officers are the president and the vice presidents. They edit the guild's profile, recruit, and decide on
 * applications.
 */
export const isOfficer = (job: number): boolean => jobAuthority(job) > 2;

/**
 * Whether a member with the job `own` may appoint or expel a member with the job `other`. Only officers may, and only
 * members with a lower job.
 */
export const mayManageMember = (own: number, other: number): boolean =>
  isOfficer(own) && jobAuthority(other) < jobAuthority(own);

/** How often officers may remind the same member of today's construction, or of this week's guild boss. */
export const MAX_REMINDERS = 2;

/**
 * Whether a member with the job `own` may change another member's job from `other` to `job`. The jobs `other` and `job`
 * must both be lower than `own`. To hand over the presidency, see `canBecomePresident`.
 */
export const mayAppoint = (own: number, other: number, job: number): boolean =>
  mayManageMember(own, other) && jobAuthority(job) > 0 && jobAuthority(job) < jobAuthority(own) && job !== PRESIDENT;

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

/** Returns the row of the guild level that is reached with `exp` experience. */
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
  /** A technology was upgraded. Clients request the technologies again when this log entry arrives. */
  skill = 8,
  built = 9,
  boss = 10,
  /** A player applied to the guild. Officers' clients request the applicants again when this log entry arrives. */
  applied = 11,
}

export const isGuildNameValid = (name: string, least: number, most: number): boolean =>
  isTextLengthValid(name, least, most) && !name.includes(' ');

// Technologies

/**
 * Types of guild technologies: more contribution for construction, cheaper hiring in one shop, or stronger partners
 * from one country.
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
 * Effect of a learnt technology in ten-thousandths: the bonus on construction rewards, or the discount on hiring in the
 * shop `target`.
 */
export function skillEffect(rows: SkillRows, learnt: readonly Learnt[], type: eGuildSkill, target = 0): number {
  const one = learnt.find(isFor(rows, type, target));
  return one ? Number.parseInt(rows.level(one.refId, one.level)?.effectDesc ?? '', 10) || 0 : 0;
}

/**
 * Adds a technology's bonus to the contribution points earned by construction. `effect` is the bonus in
 * ten-thousandths.
 */
export const boostContribution = (contribution: number, effect: number): number => share(contribution, 10_000 + effect);

/**
 * Attribute bonuses that guild technologies give to partners from a country. Technology levels above the maximum for
 * `guildLevel` don't count.
 */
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

/**
 * Lowest guild level that unlocks the technology `refId`, or any technology if `refId` is missing. Undefined if no
 * level does.
 */
export const skillUnlockLevel = (
  limits: readonly RowOf<typeof guildSkillLevelLimitRef>[],
  refId?: number,
): number | undefined => {
  const levels = limits.filter((row) => row.maxLevel > 0 && (refId ?? row.guildSkillRefId) === row.guildSkillRefId);
  return levels.length > 0 ? Math.min(...levels.map((row) => row.refId)) : undefined;
};

// Guild boss

/** Hit points of a guild boss. `addRate` is an increase in ten-thousandths that grows with the number of members. */
export const maxBossHp = (hp: number, addRate: number): number => hp + Math.ceil((hp * addRate) / 10_000);

/**
 * Remaining hit points of a guild boss in percent, with one decimal. Shows 0 only after the defeat, and 100 only before
 * the first attack.
 */
export function bossHpPercent(full: number, damage: number): number {
  if (full <= 0) return 0;
  const left = Math.ceil((1000 * (full - damage)) / full) / 10;
  return Math.max(0, Math.min(left, damage > 0 ? 99.9 : 100));
}
