import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { share } from '#framework/util/share';
import { isTextLengthValid } from '#framework/util/textLength';
import { CmdMemberType } from '#protocol/net';
import type { guildLevelRef, guildSkillLevelLimitRef, guildSkillLevelRef, guildSkillRef } from './tables';

const { PRESIDENT, VICE_PRESIDENT, ELITE, MEMBER } = CmdMemberType;

/** Authority of a guild job: 4 for the president, 3 vice president, 2 elite member, 1 plain member, 0 without a job. */
export const jobAuthority = (job: number): number => (job >= PRESIDENT && job <= MEMBER ? 5 - job : 0);

/** Whether a guild job is president or vice president. Officers edit the profile, recruit and admit applicants. */
export const isOfficer = (job: number): boolean => jobAuthority(job) > 2;

/** Whether a member with the job `own` may appoint or expel a member with the job `other`. */
export const mayManageMember = (own: number, other: number): boolean =>
  isOfficer(own) && jobAuthority(other) < jobAuthority(own);

/** Maximum number of reminders that a member can get for one guild task, such as today's construction. */
export const MAX_REMINDERS = 2;

/** Whether a member with the job `own` may change another member's job from `other` to `job`. */
export const mayAppoint = (own: number, other: number, job: number): boolean =>
  mayManageMember(own, other) && jobAuthority(job) > 0 && jobAuthority(job) < jobAuthority(own) && job !== PRESIDENT;

interface Presence {
  readonly type: number;
  readonly online: boolean;
  readonly offlineTime: number;
}

/** Whether a member may become president: only vice presidents, offline for less than `longest` milliseconds. */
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

/** Checks the length, from `least` to `most`. A Latin letter counts as 1, a Chinese character as 2. */
export const isGuildNameValid = (name: string, least: number, most: number): boolean =>
  isTextLengthValid(name, least, most) && !name.includes(' ');

/** Types of guild technologies: more contribution for construction, cheaper hiring, or stronger partners. */
export enum eGuildSkill {
  building = 1,
  hiring = 2,
  partners = 3,
}

interface Learnt {
  readonly refId: number;
  readonly level: number;
}

/** Functions that find rows of guild technologies. Client and server load these tables in different ways. */
export interface GuildSkillTables {
  skill(refId: number): RowOf<typeof guildSkillRef> | null | undefined;
  level(refId: number, level: number): RowOf<typeof guildSkillLevelRef> | null | undefined;
  limit(guildLevel: number, refId: number): RowOf<typeof guildSkillLevelLimitRef> | null | undefined;
}

const isFor = (rows: GuildSkillTables, type: eGuildSkill, target: number) => (learnt: Learnt) => {
  const row = rows.skill(learnt.refId);
  return row?.type === type && row.effectTarget === target;
};

/** Guild technology's bonus on construction, or discount on hiring in the shop `target`, in ten-thousandths. */
export function skillEffect(rows: GuildSkillTables, learnt: readonly Learnt[], type: eGuildSkill, target = 0): number {
  const one = learnt.find(isFor(rows, type, target));
  return one ? Number.parseInt(rows.level(one.refId, one.level)?.effectDesc ?? '', 10) || 0 : 0;
}

/** Adds a technology's bonus of `effect` ten-thousandths to the contribution points for construction. */
export const boostContribution = (contribution: number, effect: number): number => share(contribution, 10_000 + effect);

/** Attribute bonuses that guild technologies give to partners from a country, limited by the guild's level. */
export const countryBonuses = (
  rows: GuildSkillTables,
  learnt: readonly Learnt[],
  country: number,
  guildLevel: number,
): AttributeTriple[] =>
  learnt.filter(isFor(rows, eGuildSkill.partners, country)).flatMap(({ refId, level }) => {
    const most = rows.limit(guildLevel, refId)?.maxLevel ?? level;
    return JSON.parse(rows.level(refId, Math.min(most, level))?.effectDesc || '[]') as AttributeTriple[];
  });

/** Lowest guild level that unlocks the technology `refId`, or any technology if `refId` is missing. */
export const skillUnlockLevel = (
  limits: readonly RowOf<typeof guildSkillLevelLimitRef>[],
  refId?: number,
): number | undefined => {
  const levels = limits.filter((row) => row.maxLevel > 0 && (refId ?? row.guildSkillRefId) === row.guildSkillRefId);
  return levels.length > 0 ? Math.min(...levels.map((row) => row.refId)) : undefined;
};

/** Hit points of a guild boss. `addRate` is an increase in ten-thousandths that grows with the number of members. */
export const maxBossHp = (hp: number, addRate: number): number => hp + Math.ceil((hp * addRate) / 10_000);

/** Remaining hit points of a guild boss in percent. 0 only after the defeat, 100 only before the first attack. */
export function bossHpPercent(full: number, damage: number): number {
  if (full <= 0) return 0;
  const left = Math.ceil((1000 * (full - damage)) / full) / 10;
  return Math.max(0, Math.min(left, damage > 0 ? 99.9 : 100));
}
