import { type Goods, mergeGoods, parseRewards } from '#data/item/rewardText';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { itemRef } from '#data/ref/tables/tables';
import { eEFFECT_TYPE } from '#framework/enums/items';
import { eAttributeType } from '#framework/enums/talents';
import type { MessageBody } from '#protocol/message';
import type { CmdTalentInfoVO } from '#protocol/net';
import { skillRow } from './SkillRules';
import * as tables from './tables';

type Row<K extends keyof typeof tables> = RowOf<(typeof tables)[K]>;
type Maybe<R> = R | null | undefined;

/** State of a partner, as the local server saves it and messages contain it. */
export type Talent = MessageBody<CmdTalentInfoVO>;

/** Item and number of items that an upgrade costs, or that a reset refunds. */
export type Price = Goods;

/** Item id of ingots, which pay for partners' levels. Not the currency that shops earn: that is `MONEY`. */
export const GOLD = 100005;
const { operate, minAtk, maxAtk, minHp, maxHp } = eAttributeType;

/** Attributes that can be trained, with the column of `TalentTrainingRef` that holds their limit. */
export const TRAINABLE_ATTRIBUTES = [
  [operate, 'operate'],
  [maxAtk, 'atkUpperLimitMax'],
  [minAtk, 'atkLowerLimitMax'],
  [minHp, 'hpLowerLimitMax'],
  [maxHp, 'hpUpperLimitMax'],
] as const;

/** Finds the training limits for a partner level. Rows apply up to their `level`, the last row also above it. */
export function findTrainingLimits<R extends { readonly level: number }>(
  bands: readonly R[],
  level: number,
  grade: number,
): R {
  const sorted = [...bands].sort((a, b) => a.level - b.level);
  const band = sorted.find((one) => one.level >= level) ?? sorted.at(-1);
  if (!band) throw new Error(`配置不存在:${grade}`);
  return band;
}

/** Line-up positions that the VIP level adds, and the next VIP level that adds more (0 or less if there is none). */
export function vipLineUpPositions(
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

/** Price of a partner's next level, in ingots (`GOLD`). */
export const levelCost = (growingType: number, level: number): number =>
  rows(tables.talentLevelRef).get(growingType, level)?.cost ?? 0;

/** Price in ingots (`GOLD`) for raising a partner from level `from` to level `to`. */
export function totalLevelCost(growingType: number, from: number, to: number): number {
  let sum = 0;
  for (let level = from; level < to; level++) sum += levelCost(growingType, level);
  return sum;
}

/** Number of levels that the player can pay for with `gold`, at most `wanted`. */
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

// Stars

/** Price of a partner's next upgrade step towards a star. If the partner has all stars, the price of the last step. */
export function starCost({ talentRefId, starRefId = 0 }: Talent): Price | null {
  const row = rows(tables.talentRef).get(talentRefId ?? 0);
  const token = parseRewards(row?.activeCost)[0];
  const steps = rows(tables.talentStarRef).by('refId', row?.starLvId ?? 0);
  const step = steps.find(({ lv }) => lv === starRefId! + 1) ?? steps.find(({ lv }) => lv === starRefId);
  return token && step ? { id: token.id, count: step.cost } : null;
}

/** Row of an upgrade step towards a partner's stars. Five steps make a star. `refId` is the partner's `starLvId`. */
export const starStep = (refId: number, step: number): Maybe<Row<'talentStarRef'>> =>
  rows(tables.talentStarRef)
    .by('refId', refId)
    .find(({ lv }) => lv === step);

// Star maps and aureoles, two kinds of attribute upgrades

/** Row of the star map point with the number `level`. Points are numbered across all star maps, from 1. */
export const starMapPoint = (level: number): Maybe<Row<'talentProficiencyRef'>> =>
  rows(tables.talentProficiencyRef).find((point) => point.level === level);

/** Price for lighting a point on a partner's star map. Some points also cost tokens of the partner. */
export function starMapPointCost(
  { talentRefId }: Talent,
  { cost, costFragment }: Row<'talentProficiencyRef'>,
): Price[] {
  const token = parseRewards(rows(tables.talentRef).get(talentRefId ?? 0)?.activeCost)[0];
  return [...parseRewards(cost), ...(token && costFragment > 0 ? [{ id: token.id, count: costFragment }] : [])];
}

/** Price of the next level of an aureole, an upgradeable attribute bonus. Empty at the highest level. */
export function aureoleCost(talent: number, refId: number, level: number): string {
  const order = rows(tables.talentRef).get(talent)?.order ?? 0;
  const [now, next] = [level, level + 1].map((at) => rows(tables.talentAureoleRef).get(order, refId, at));
  return next ? (now?.cost ?? '') : '';
}

// Reset

/** Items that the player gets back for resetting a partner. The partner keeps the stars and the partner book page. */
export function resetRefund(talent: Talent): Price[] {
  const { talentRefId = 0, level = 1, skillInfos = [], proficiencyLevel = 0, aureole = [] } = talent;
  const row = rows(tables.talentRef).get(talentRefId!);
  if (!row) return [];
  const paid: Price[] = [{ id: GOLD, count: totalLevelCost(row.growingType, 1, level!) }];
  for (const { skillType, level: reached = 1 } of skillInfos) {
    for (let at = 1; at < reached!; at++) paid.push(...parseRewards(skillRow(talentRefId!, skillType!, at)?.cost));
  }
  paid.push(...trainingRefund(talent));
  for (const point of rows(tables.talentProficiencyRef)) {
    if (point.level <= proficiencyLevel!) paid.push(...starMapPointCost(talent, point));
  }
  for (const own of aureole) {
    for (const one of rows(tables.talentAureoleRef).by('order', row.order)) {
      if (one.refId === own.refId && one.level < (own.level ?? 0)) paid.push(...parseRewards(one.cost));
    }
  }
  return mergeGoods(paid.filter(({ count }) => count > 0));
}

/** Amount by which a training item raises its attribute. Infinity if the design table contains no amount. */
export const trainingItemPoints = (item: number): number =>
  Number(rows(itemRef).get(item)?.effectValue.split('_')[1] ?? Number.POSITIVE_INFINITY);

/** Training items that a reset refunds: enough items of the lowest quality to reach the same values again. */
export function trainingRefund({ trainingInfo = [] }: Talent): Price[] {
  const items = [...rows(itemRef).by('effectType', eEFFECT_TYPE.training)].sort((a, b) => a.order - b.order);
  return [operate, minHp, maxHp, maxAtk, minAtk].flatMap((type) => {
    const value = Number(trainingInfo.find(({ attr }) => attr === type)?.value ?? 0);
    const item = items.find(({ effectValue }) => Number.parseInt(effectValue, 10) === type);
    return value > 0 && item ? { id: item.refId, count: Math.ceil(value / trainingItemPoints(item.refId)) } : [];
  });
}

const ERRAND_ATTRIBUTES: readonly number[] = [operate, minAtk, maxAtk, minHp, maxHp, eAttributeType.power];

/**
 * Chance (20 to 100 percent) that a partner succeeds in an errand that tests the attribute `type`. `certain` lists the
 * values that guarantee success, in the order of `ERRAND_ATTRIBUTES`: "10_4_6_40_60_150".
 */
export function errandChance(type: number, value: number, certain = ''): number {
  const reference = Number(certain.split('_')[ERRAND_ATTRIBUTES.indexOf(type)]);
  if (!(reference > 0)) return 20;
  return Math.min(100, Math.max(20, Math.floor((100 * value) / reference)));
}
