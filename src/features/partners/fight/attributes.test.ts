import { describe, expect, it, vi } from 'vitest';
import { eAttributeType as type } from '#framework/enums/talents';
import { GameLog } from '#framework/log/loggers';
import { FightAttrAdditionalShowVO, FightAttributionValueVO } from './FightAttributionValueVO';
import { FightAttributionVO } from './FightAttributionVO';
import { FightAttrShowVO } from './FightAttrShowVO';
import { FightAttrUtil } from './FightAttrUtil';

const { operate, minAtk, maxAtk, maxHp, crit, damageAdd, atkPercent } = type;
const set = (...triples: number[][]) => FightAttributionVO.parseByArr(triples);

describe('FightAttributionValueVO', () => {
  const base = set([minAtk, 100, 0], [crit, 100, 0], [damageAdd, 0, 300], [maxAtk, 50, 900]);
  const bonuses = [
    set([minAtk, 20, 1000], [crit, 20, 1000], [damageAdd, 7, 200], [atkPercent, 5, 500]),
    set([minAtk, 5, 500], [crit, 5, 500]),
  ];

  it.each([
    [minAtk, 140, '140'],
    [crit, 125, '125'],
    [damageAdd, 0.05, '5%'],
    [maxAtk, 50, '50'],
    [atkPercent, 0, '0'],
  ] as const)('applies all bonuses to the base value of attribute type %i, and gets %d', (attribute, value, text) => {
    const values = FightAttributionValueVO.parse(base, bonuses);
    expect([values.getAttrValue(attribute), values.getAttrShowValue(attribute)]).toEqual([value, text]);
  });

  it('ignores negative bonuses that apply to final attribute values', () => {
    const additional = new FightAttrAdditionalShowVO();
    additional.addAttributionRatio(maxAtk, -500);
    additional.addAttributionRatio(minAtk, 5000);
    additional.addAttributionValue(minAtk, 10);
    additional.addAttributionValue(atkPercent, 3);
    const { maxAtk: most, minAtk: least, atkPercent: extra } = FightAttributionValueVO.parse(base, bonuses, additional);
    expect([most, least, extra]).toEqual([50, 220, 3]);
  });
});

it('uses only the last bonus that is listed for an attribute type', () => {
  const one = FightAttributionVO.parseByArr(
    [
      [minAtk, 10, 0],
      [minAtk, 30, 50],
    ],
    2,
  );
  one.addTo(set([minAtk, 1, 1], [operate, 4, 0]));
  one.addValueAndRatio(operate, 1, 0);
  expect(one.getNotEmptyAttributions()).toEqual([
    new FightAttrShowVO(operate, 5),
    new FightAttrShowVO(minAtk, 61, 101),
  ]);
});

it.each([
  [new FightAttrShowVO(maxHp, 500, 250), '2%'],
  [new FightAttrShowVO(maxHp, 500.9), '500'],
  [new FightAttrShowVO(damageAdd, 9, 1234), '12.34%'],
  [new FightAttrShowVO(operate, 1234.9, 100), '1234'],
])('shows the ratio of a bonus as a percentage, or its value as a whole number', (entry, text) =>
  expect(entry.getShowValue()).toBe(text),
);

it('reads the attribute bonuses of a design table row', () => {
  const error = vi.spyOn(GameLog, 'error').mockImplementation(() => {});
  const row = {
    minAtk: 10,
    minAtkRate: 200,
    crit: 0,
    name: '阿梨',
    effect: [
      [minAtk, 5, 50],
      [18, 1, 1],
    ],
  };
  const read = FightAttributionVO.parse(FightAttrUtil.getRefAttr(row));
  expect(read.getNotEmptyAttributions()).toEqual([new FightAttrShowVO(minAtk, 15, 250)]);
  expect(error).toHaveBeenCalledOnce();
  expect(FightAttributionVO.parse(FightAttrUtil.getRefAttr(null)).getNotEmptyAttributions()).toEqual([]);
  expect(FightAttributionVO.parseByArr(null).getNotEmptyAttributions()).toEqual([]);
});
