import { expect, it } from 'vitest';
import { eAttributeType } from '#framework/enums/talents';
import { CmdTalentSkillType } from '#protocol/net';
import { loadRows } from '#world/kit/tables';
import { SKILL_KINDS, skillIdOf, skillRow } from './SkillRules';
import * as strength from './StrengthRules';
import * as rules from './TalentRules';
import { affordableLevels, errandChance, findTrainingLimits, type Talent, vipLineUpPositions } from './TalentRules';
import { skillConfigRef, talentRef } from './tables';

const [LI, SINGER] = [101, 116];
const [GOLD, BRUSH, STONE, TOKEN, ABACUS] = [100005, 200069, 211301, 300101, 200401];
const { operate, minAtk, power } = eAttributeType;

it.each([
  [operate, 58, 29, '50'],
  [minAtk, 100, 29, '29'],
  [operate, 10, 100, '100'],
  [operate, 100, 0, '20'],
  [power, 100, 50, '50'],
  [6, 100, 100, '20'],
])(
  'calculates errand success: attribute %i, needs %i, partner has %i: %s percent',
  (type, reference, value, percent) => {
    expect(`${errandChance(type, value, Array(6).fill(reference).join('_'))}`).toBe(percent);
  },
);

it.each([
  // Positions without VIP, VIP level, [positions from VIP, next VIP level that adds a position; -1 = none]
  [3, 0, [0, 2]],
  [3, 2, [1, 5]],
  [3, 9, [2, -1]],
  [8, 9, [0, -1]],
])('adds VIP positions to a line-up with %i positions at VIP level %i', (own, vip, places) => {
  const rows = [
    [1, 0],
    [2, 1],
    [3, 1],
    [5, 2],
  ].map(([refId = 0, maxTalentNum = 0]) => ({ refId, maxTalentNum }));
  expect(vipLineUpPositions(own, 8, vip, rows)).toEqual(places);
});

it('counts the levels that the player can afford', () => {
  expect([0, 9, 10, 30, 999].map((gold) => affordableLevels(1, 3, gold, () => 10))).toEqual([0, 0, 1, 3, 3]);
  const bands = [{ level: 100 }, { level: 50 }];
  expect([50, 51, 300].map((level) => findTrainingLimits(bands, level, 1).level)).toEqual([50, 100, 100]);
  expect(() => findTrainingLimits([], 1, 7)).toThrow('配置不存在:7');
});

it('gives each skill of a partner an id of its own, because badges are lit by id', () => {
  for (const { talentId } of loadRows(talentRef)) {
    const ids = SKILL_KINDS.flatMap(({ type }) => skillIdOf(talentId, type) || []);
    expect(ids).toEqual([...new Set(ids)]);
  }
});

it("describes a partner's business skill by the attribute that it raises", () => {
  const { operateBuildingSkill } = CmdTalentSkillType;
  const id = skillIdOf(SINGER, operateBuildingSkill);
  const { desc, effect } = loadRows(skillConfigRef).get(id, 2)!;
  expect(effect).toEqual([[operate, 0, 600]]);
  expect([desc, skillRow(SINGER, operateBuildingSkill, 2)?.desc]).toEqual(Array(2).fill('自身经营提升6%'));
});

it('refunds levels, skills, training and star maps when a partner is reset', () => {
  const talent: Talent = {
    talentRefId: LI,
    level: 3,
    skillInfos: [{ skillType: 1, level: 3 }],
    trainingInfo: [{ attr: operate, value: 25 }],
    proficiencyLevel: 8,
  };
  const refund = Object.fromEntries(rules.resetRefund(talent).map(({ id, count }) => [id, count]));
  expect(refund).toEqual({ [GOLD]: 20 + 28, [BRUSH]: 3 + 6, [ABACUS]: 5, [STONE]: 7 * 2 + 5, [TOKEN]: 5 });
  expect(rules.resetRefund({ talentRefId: LI, level: 1 })).toEqual([]);
});

it("multiplies a partner's own attributes by all ratios, then adds fixed bonuses", () => {
  const talent: Talent = { talentRefId: LI, level: 30, starRefId: 50 };
  const attributes = strength.partnerAttributes(talent, [
    [operate, 7, 0],
    [operate, 0, 1000],
    [eAttributeType.damageAdd, 0, 250],
  ]);
  // `operate`: 540 at level 30, times 2.1 (+100 % for ten stars, +10 % bonus), plus 7. `damageAdd`: only the bonus
  expect([attributes.get(operate), attributes.get(eAttributeType.damageAdd)]).toEqual([1141, 250]);
});
