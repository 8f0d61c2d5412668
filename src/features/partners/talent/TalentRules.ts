import { type Goods, joined, readReward } from '#data/item/rewardText';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { itemRef } from '#data/ref/tables/tables';
import { buildingMoneySkillRef } from '#features/business/building/tables';
import {
  type AttributeTriple,
  type AttributeType,
  amountOf,
  attributesOf,
  attributeTypes,
  finalValue,
  groupOf,
  weigh,
} from '#features/partners/fight/AttributeRules';
import { eEFFECT_TYPE } from '#framework/enums/items';
import { eAttributeType } from '#framework/enums/talents';
import type { Body } from '#protocol/message';
import { type CmdTalentInfoVO, CmdTalentSkillType } from '#protocol/net';
import * as tables from './tables';

type Row<K extends keyof typeof tables> = RowOf<(typeof tables)[K]>;
type Maybe<R> = R | null | undefined;

/** A partner as the server keeps her. */
export type Talent = Body<CmdTalentInfoVO>;

/** A row of either table of skills. */
export interface SkillRow {
  readonly id: number;
  readonly level: number;
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
  readonly cost: string;
  readonly effect: readonly AttributeTriple[] | null;
}

export type Price = Goods;

const GOLD = 100005;
const { operate, minAtk, maxAtk, minHp, maxHp } = eAttributeType;
const { buildingSkill, makeMoneySkill, battleSkill, passiveSkill, onBattleSkill, operateBuildingSkill } =
  CmdTalentSkillType;

/** Where the tables say which skill of a kind a partner has, and how far it goes. */
export const SKILLS = [
  { type: makeMoneySkill, id: 'makeMoneySkill', most: 'moneySkillLv', isShop: true },
  { type: buildingSkill, id: 'buildingMoneySkillId', most: 'buildingSkillLv', isShop: true },
  { type: battleSkill, id: 'battleSkill', most: 'battleSkillLv', isShop: false },
  { type: passiveSkill, id: 'passiveSkill', most: 'pivSkillLv', isShop: false },
  { type: onBattleSkill, id: 'onBattleSkill', most: 'onSkillLv', isShop: false },
  { type: operateBuildingSkill, id: 'operateBuildingSkill', most: 'operateSkillLv', isShop: true },
] as const;

/** What can be trained, and where the tables say how far. */
export const TRAINED = [
  [operate, 'operate'],
  [maxAtk, 'atkUpperLimitMax'],
  [minAtk, 'atkLowerLimitMax'],
  [minHp, 'hpLowerLimitMax'],
  [maxHp, 'hpUpperLimitMax'],
] as const;

/** The first band that holds the level; the last one holds all above. */
export function bandOf<R extends { readonly level: number }>(bands: readonly R[], level: number, grade: number): R {
  const sorted = [...bands].sort((a, b) => a.level - b.level);
  const band = sorted.find((one) => one.level >= level) ?? sorted.at(-1);
  if (!band) throw new Error(`配置不存在:${grade}`);
  return band;
}

const effectsOf = (rows: readonly Maybe<{ readonly effect: any }>[]): AttributeTriple[] =>
  rows.flatMap((row) => (row?.effect as AttributeTriple[] | null | undefined) ?? []);

/** Places in the line-up that a VIP level adds in all, and the next level that adds some: 0 or -1 for none. */
export function vipPlaces(
  own: number,
  most: number,
  vip: number,
  rows: readonly { readonly refId: number; readonly maxTalentNum: number }[],
): readonly [places: number, next: number] {
  if (!most) return [0, 0];
  if (own === most) return [0, -1];
  const steps = rows.filter(({ maxTalentNum }, i) => maxTalentNum > 0 && maxTalentNum !== rows[i - 1]?.maxTalentNum);
  const places = steps.findLast(({ refId }) => refId <= vip)?.maxTalentNum ?? 0;
  return [places, steps.find(({ refId, maxTalentNum }) => refId > vip && maxTalentNum !== places)?.refId ?? -1];
}

// Levels

/** Gold from this level to the next. */
export const levelCost = (growingType: number, level: number): number =>
  rows(tables.talentLevelRef).get(growingType, level)?.cost ?? 0;

export function levelsCost(growingType: number, from: number, to: number): number {
  let sum = 0;
  for (let level = from; level < to; level++) sum += levelCost(growingType, level);
  return sum;
}

// Skills

export const skillIdOf = (talent: number, type: number): number => {
  const kind = SKILLS.find((one) => one.type === type);
  return (kind && rows(tables.talentRef).get(talent)?.[kind.id]) || 0;
};

export function skillRow(talent: number, type: number, level: number): Maybe<SkillRow> {
  const id = skillIdOf(talent, type);
  if (!id) return null;
  const isShop = SKILLS.some((one) => one.type === type && one.isShop);
  return isShop ? rows(buildingMoneySkillRef).get(id, level) : rows(tables.skillConfigRef).get(id, level);
}

/** -1 for a kind that she lacks. */
export const skillLevel = ({ skillInfos }: Talent, type: number): number =>
  skillInfos?.find((skill) => skill.skillType === type)?.level ?? -1;

export function skillCap({ talentRefId, star }: Talent, type: number): number {
  const grade = rows(tables.talentRef).get(talentRefId ?? 0)?.qualification ?? 0;
  const kind = SKILLS.find((one) => one.type === type);
  return (kind && rows(tables.talentMaxRef).get(grade, star ?? 0)?.[kind.most]) || 0;
}

/** Ten-thousandths that she adds to a shop's income. */
export function shopBonus(talent: Talent, shop: number): number {
  const row = skillRow(talent.talentRefId ?? 0, buildingSkill, skillLevel(talent, buildingSkill));
  return (row?.effect ?? []).reduce((sum, [of, , ratio = 0]) => (of === 0 || of === shop ? sum + ratio : sum), 0);
}

// Stars

/** The tokens for the next step; at the top those of the last one. */
export function starCost({ talentRefId, starRefId = 0 }: Talent): Price | null {
  const row = rows(tables.talentRef).get(talentRefId ?? 0);
  const token = readReward(row?.activeCost)[0];
  const steps = rows(tables.talentStarRef).by('refId', row?.starLvId ?? 0);
  const step = steps.find(({ lv }) => lv === starRefId! + 1) ?? steps.find(({ lv }) => lv === starRefId);
  return token && step ? { id: token.id, count: step.cost } : null;
}

export const starStep = (refId: number, step: number): Maybe<Row<'talentStarRef'>> =>
  rows(tables.talentStarRef)
    .by('refId', refId)
    .find(({ lv }) => lv === step);

// Potential and aureoles

export const point = (level: number): Maybe<Row<'talentProficiencyRef'>> =>
  rows(tables.talentProficiencyRef).find((point) => point.level === level);

/** Some points take tokens of hers, too. */
export function pointCost({ talentRefId }: Talent, { cost, costFragment }: Row<'talentProficiencyRef'>): Price[] {
  const token = readReward(rows(tables.talentRef).get(talentRefId ?? 0)?.activeCost)[0];
  return [...readReward(cost), ...(token && costFragment > 0 ? [{ id: token.id, count: costFragment }] : [])];
}

/** Empty at the last level, whatever its row says. */
export function aureoleCost(talent: number, refId: number, level: number): string {
  const order = rows(tables.talentRef).get(talent)?.order ?? 0;
  const [now, next] = [level, level + 1].map((at) => rows(tables.talentAureoleRef).get(order, refId, at));
  return next ? (now?.cost ?? '') : '';
}

// A reset

/** All that a reset pays back. Stars and the book stay. */
export function refund(talent: Talent): Price[] {
  const { talentRefId = 0, level = 1, skillInfos = [], proficiencyLevel = 0, aureole = [] } = talent;
  const row = rows(tables.talentRef).get(talentRefId!);
  if (!row) return [];
  const paid: Price[] = [{ id: GOLD, count: levelsCost(row.growingType, 1, level!) }];
  for (const { skillType, level: reached = 1 } of skillInfos) {
    for (let at = 1; at < reached!; at++) paid.push(...readReward(skillRow(talentRefId!, skillType!, at)?.cost));
  }
  paid.push(...trainingRefund(talent));
  for (const point of rows(tables.talentProficiencyRef)) {
    if (point.level <= proficiencyLevel!) paid.push(...pointCost(talent, point));
  }
  for (const own of aureole) {
    for (const one of rows(tables.talentAureoleRef).by('order', row.order)) {
      if (one.refId === own.refId && one.level < (own.level ?? 0)) paid.push(...readReward(one.cost));
    }
  }
  return joined(paid.filter(({ count }) => count > 0));
}

/** What one item adds to the attribute that it trains. */
export const trainingPoints = (item: number): number =>
  Number(rows(itemRef).get(item)?.effectValue.split('_')[1] ?? Number.POSITIVE_INFINITY);

/** Whole items of the simplest kind for each attribute. */
export function trainingRefund({ trainingInfo = [] }: Talent): Price[] {
  const items = [...rows(itemRef).by('effectType', eEFFECT_TYPE.training)].sort((a, b) => a.order - b.order);
  return [operate, minHp, maxHp, maxAtk, minAtk].flatMap((type) => {
    const value = Number(trainingInfo.find(({ attr }) => attr === type)?.value ?? 0);
    const item = items.find(({ effectValue }) => Number.parseInt(effectValue, 10) === type);
    return value > 0 && item ? { id: item.refId, count: Math.ceil(value / trainingPoints(item.refId)) } : [];
  });
}

// What she is worth

/** By herself, at her level, with her stars. */
export function ownAttributes({ talentRefId = 0, level = 0, starRefId = 0 }: Talent): AttributeTriple[] {
  const row = rows(tables.talentRef).get(talentRefId!);
  if (!row) return [];
  return [...attributesOf(row), ...levelAttributes(row.lvId, level!), ...starEffects(row.starLvId, starRefId!)];
}

export const levelAttributes = (refId: number, level: number): AttributeTriple[] =>
  attributesOf(rows(tables.talentLevelRef).get(refId, level));

export const starEffects = (refId: number, step: number): AttributeTriple[] =>
  effectsOf(
    rows(tables.talentStarRef)
      .by('refId', refId)
      .filter(({ lv }) => lv <= step),
  );

export const potentialEffects = ({ proficiencyLevel = 0 }: Talent): AttributeTriple[] =>
  effectsOf(rows(tables.talentProficiencyRef).filter(({ level }) => level <= proficiencyLevel!));

export function aureoleEffects({ talentRefId = 0, aureole = [] }: Talent): AttributeTriple[] {
  const steps = rows(tables.talentAureoleRef).by('order', rows(tables.talentRef).get(talentRefId!)?.order ?? 0);
  return aureole.flatMap((own) =>
    effectsOf(steps.filter(({ refId, level }) => refId === own.refId && level <= (own.level ?? 0))),
  );
}

export const trainingEffects = ({ trainingInfo = [] }: Talent): AttributeTriple[] =>
  trainingInfo.map(({ attr, value }) => [attr ?? 0, Number(value ?? 0), 0]);

/** Her bonds with others. */
export const bondsOf = ({ fettersList }: Pick<Row<'talentRef'>, 'fettersList'>): number[] =>
  fettersList.split(',').filter(Boolean).map(Number);

/** Bonds whose partners are all there. */
export function activeBonds(talent: number, owns: (id: number) => boolean): number[] {
  const row = rows(tables.talentRef).get(talent);
  return (row ? bondsOf(row) : []).filter((id) => rows(tables.fettersSkillRef).get(id)?.condition.every(owns));
}

/** Of two bonds on one attribute the later value counts, but both ratios. */
export function bondEffects(bonds: readonly number[]): AttributeTriple[] {
  const triples = effectsOf(bonds.map((id) => rows(tables.fettersSkillRef).get(id)));
  return triples.map(([type = 0, value = 0, ratio = 0], i) => {
    const isReplaced = triples.slice(i + 1).some(([later]) => later === type);
    return [type, isReplaced ? 0 : value, ratio];
  });
}

/** What the skills of all who are there do for one of them. */
export function passiveEffects(talent: Talent, everybody: readonly Talent[]): AttributeTriple[] {
  return everybody.flatMap((owner) => {
    const kinds = [passiveSkill, operateBuildingSkill];
    if (owner.onBattle && talent.onBattle) kinds.push(onBattleSkill);
    return kinds.flatMap((type) => skillReaches(owner, type, talent.talentRefId ?? 0));
  });
}

function skillReaches(owner: Talent, type: CmdTalentSkillType, talent: number): AttributeTriple[] {
  const id = skillIdOf(owner.talentRefId ?? 0, type);
  const row = id ? rows(tables.skillConfigRef).get(id, skillLevel(owner, type)) : null;
  return row && reaches(row, owner.talentRefId ?? 0, talent) ? effectsOf([row]) : [];
}

/** What the pages of the book add for every partner. */
export const bookEffects = (everybody: readonly Talent[]): AttributeTriple[] =>
  effectsOf(
    everybody.map(({ talentRefId, bookLevel = -1 }) =>
      bookLevel! < 0
        ? null
        : rows(tables.talentMapRef).get(rows(tables.talentRef).get(talentRefId ?? 0)?.qualification ?? 0, bookLevel!),
    ),
  );

/** All that the partners' own features add to one of them. */
export function bonuses(talent: Talent, everybody: readonly Talent[]): AttributeTriple[] {
  const owns = (id: number): boolean => everybody.some(({ talentRefId }) => talentRefId === id);
  return [
    ...trainingEffects(talent),
    ...aureoleEffects(talent),
    ...bookEffects(everybody),
    ...passiveEffects(talent, everybody),
    ...bondEffects(activeBonds(talent.talentRefId ?? 0, owns)),
    ...potentialEffects(talent),
  ];
}

/**
 * Her attributes as whole numbers, ratios in ten-thousandths: what she has by herself grows by all ratios, those of
 * her stars too, and everything else comes on top.
 */
export function attributes(talent: Talent, bonuses: readonly AttributeTriple[]): Map<AttributeType, number> {
  const own = ownAttributes(talent);
  const ratios = own.map(([type = 0, , ratio = 0]) => [type, 0, ratio]);
  return new Map(
    attributeTypes.map((type) => {
      const base = { ...amountOf(own, type), tenThousand: 0 };
      const value = finalValue(type, base, amountOf([...ratios, ...bonuses], type));
      return [type, Math.floor(Number((groupOf(type) === 'ratio' ? value * 10_000 : value).toFixed(4)))];
    }),
  );
}

/** Her attributes by their weight, and what her battle skills count for. */
export function power(talent: Talent, attributes: ReadonlyMap<number, number>): number {
  const skills = [battleSkill, onBattleSkill].reduce((sum, type) => {
    const id = skillIdOf(talent.talentRefId ?? 0, type);
    return sum + ((id && rows(tables.skillConfigRef).get(id, skillLevel(talent, type))?.combat) || 0);
  }, 0);
  return Math.floor(weigh(attributes) + skills);
}

/** A skill helps its owner, or everybody; other circles are for the server's battles. */
export function reaches(
  { target, targetType, targetNum }: { target: number; targetType: string; targetNum: number },
  owner: number,
  talent: number,
): boolean {
  if (target === 1) return owner === talent;
  return target === 2 && Number.parseInt(targetType, 10) === 0 && targetNum === 0;
}

const ERRANDS: readonly number[] = [operate, minAtk, maxAtk, minHp, maxHp, eAttributeType.power];

/** Percent of success in an errand, 20 to 100: her value beside the one that counts as certain. */
export function chanceOf(type: number, value: number, certain = ''): number {
  const reference = Number(certain.split('_')[ERRANDS.indexOf(type)]);
  if (!(reference > 0)) return 20;
  return Math.min(100, Math.max(20, Math.floor((100 * value) / reference)));
}

/** How many of the wanted levels in a row the gold is enough for. */
export function affordableLevels(
  level: number,
  wanted: number,
  gold: number,
  costOf: (level: number) => number,
): number {
  let sum = 0;
  for (let count = 0; count < wanted; count++) {
    sum += costOf(level + count);
    if (sum > gold) return count;
  }
  return wanted;
}
