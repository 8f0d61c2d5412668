import { expect, it } from 'vitest';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { eAttributeType } from '#framework/enums/talents';
import { DressSuitUtil } from './DressSuitUtil';

const { minAtk, maxAtk, crit } = eAttributeType;

it('shows only the minimum of an attribute with a minimum and a maximum', () => {
  const now = FightAttributionVO.parseByArr([
    [minAtk, 5, 0],
    [maxAtk, 9, 0],
    [crit, 0, 150],
  ]);
  const next = FightAttributionVO.parseByArr([
    [minAtk, 8, 0],
    [maxAtk, 12, 0],
    [crit, 0, 400],
  ]);
  const types = [minAtk, maxAtk, crit] as const;
  expect(DressSuitUtil.getPropDesc([types, [now]])).toEqual([
    ['口才', '+5', '+'],
    ['妙语', '+1.5%', '+'],
  ]);
  expect(DressSuitUtil.getPropDesc([types, [now, next]]).map(([, , gain]) => gain)).toEqual(['+3', '+2.5%']);
});
