import type { RowOf } from '#data/ref/table';
import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { share } from '#framework/util/share';
import { isTextFit } from '#framework/util/textLength';
import { CmdMemberType } from '#protocol/net';
import type { guildLevelRef, guildSkillLevelLimitRef, guildSkillLevelRef, guildSkillRef } from './tables';

// Jobs

const { PRESIDENT, VICE_PRESIDENT, ELITE, MEMBER } = CmdMemberType;

/** From 4 for the president down to 1 for a plain member; 0 for nobody. The messages count them the other way round. */
export const powerOf = (job: number): number => (job >= PRESIDENT && job <= MEMBER ? 5 - job : 0);

/** The president and her deputies: they change the guild's signs, recruit, and decide who joins. */
export const isOfficer = (job: number): boolean => powerOf(job) > 2;

/** Officers appoint, expel and remind those below them. */
export const mayManage = (own: number, other: number): boolean => isOfficer(own) && powerOf(other) < powerOf(own);

/** How often somebody may be reminded of the same thing. */
export const MOST_REMINDERS = 2;

/** Only the president chooses her deputies. Nobody is appointed president: she hands that over. */
export const mayAppoint = (own: number, other: number, job: number): boolean =>
  mayManage(own, other) && powerOf(job) > 0 && powerOf(job) < powerOf(own) && job !== PRESIDENT;

interface Presence {
  readonly type: number;
  readonly online: boolean;
  readonly offlineTime: number;
}

/** A deputy who was here lately may become president. */
export const maySucceed = ({ type, online, offlineTime }: Presence, now: number, longest: number): boolean =>
  type === VICE_PRESIDENT && (online || offlineTime + longest > now);

/** How many a guild of this level may have of a job. */
export function placesFor(level: RowOf<typeof guildLevelRef>, job: number): number {
  const { memberLimit, vicePresidentLimit, eliteLimit } = level;
  return { [PRESIDENT]: 1, [VICE_PRESIDENT]: vicePresidentLimit, [ELITE]: eliteLimit }[job] ?? memberLimit;
}

/** The highest level that the experience reaches. */
export const levelFor = <R extends { readonly guildExp: number }>(levels: readonly R[], exp: number): R =>
  levels.findLast(({ guildExp }) => guildExp <= exp) ?? levels[0]!;

/** What an entry of the guild's log tells of. */
export enum eGuildLog {
  founded = 1,
  joined = 2,
  left = 3,
  expelled = 4,
  appointed = 5,
  president = 6,
  level = 7,
  /** Members ask for the technologies again when they hear of it. */
  skill = 8,
  built = 9,
  boss = 10,
  /** Officers ask for the applicants again when they hear of it. */
  applied = 11,
}

// Texts

export const isNameFit = (name: string, least: number, most: number): boolean =>
  isTextFit(name, least, most) && !name.includes(' ');

// Technology

/** Builders get more; hiring in one shop costs less; the partners of one country are stronger. */
export enum eGuildSkill {
  building = 1,
  hiring = 2,
  partners = 3,
}

interface Learnt {
  readonly refId: number;
  readonly level: number;
}

/** Where client and world find their rows. */
export interface SkillRows {
  skill(refId: number): RowOf<typeof guildSkillRef> | null | undefined;
  level(refId: number, level: number): RowOf<typeof guildSkillLevelRef> | null | undefined;
  limit(guildLevel: number, refId: number): RowOf<typeof guildSkillLevelLimitRef> | null | undefined;
}

const isFor = (rows: SkillRows, type: eGuildSkill, target: number) => (learnt: Learnt) => {
  const row = rows.skill(learnt.refId);
  return row?.type === type && row.effectTarget === target;
};

/** What building brings more, or hiring costs less, in ten-thousandths. */
export function skillEffect(rows: SkillRows, learnt: readonly Learnt[], type: eGuildSkill, target = 0): number {
  const one = learnt.find(isFor(rows, type, target));
  return one ? Number.parseInt(rows.level(one.refId, one.level)?.effectDesc ?? '', 10) || 0 : 0;
}

/** What building brings, with what the guild has learnt about it. */
export const buildersShare = (contribution: number, effect: number): number => share(contribution, 10_000 + effect);

/** What the partners of a country gain; no more than the guild's level allows now. */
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

/** The lowest guild level that allows any of it, or one of them; nothing when none ever does. */
export const opensAt = (
  limits: readonly RowOf<typeof guildSkillLevelLimitRef>[],
  refId?: number,
): number | undefined => {
  const levels = limits.filter((row) => row.maxLevel > 0 && (refId ?? row.guildSkillRefId) === row.guildSkillRefId);
  return levels.length > 0 ? Math.min(...levels.map((row) => row.refId)) : undefined;
};

// The trial

/** Each further member makes them more patient. */
export const bossPatience = (hp: number, addRate: number): number => hp + Math.ceil((hp * addRate) / 10_000);

/** What is left of it, in percents with one decimal: 0 only when nothing is, and 100 only before the first attack. */
export function patienceLeft(full: number, damage: number): number {
  if (full <= 0) return 0;
  const left = Math.ceil((1000 * (full - damage)) / full) / 10;
  return Math.max(0, Math.min(left, damage > 0 ? 99.9 : 100));
}
