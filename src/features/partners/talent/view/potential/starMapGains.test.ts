import { expect, it } from 'vitest';
import { pack } from '#data/ref/packedTable';
import { RefLoader } from '#data/ref/RefLoader';
import { eAttributeType } from '#framework/enums/talents';
import { talentProficiencyRef } from '../../tables';
import { starMapGains } from './starMapGains';

const { minAtk, damageAdd } = eAttributeType;

it('shows missing star map bonuses as 0 or 0%, depending on the attribute', () => {
  const own = RefLoader.it.rows(talentProficiencyRef);
  const bring = (rows: readonly object[]): void =>
    RefLoader.it.put({ TalentProficiencyRef: pack(Object.keys(talentProficiencyRef.columns), rows) });
  const effect = [
    [minAtk, 10, 0],
    [damageAdd, 0, 150],
  ];
  bring([{ level: 0 }, { level: 1, effect }]);
  const gains = starMapGains(0, 1).map(({ now, next }) => [now, next]);
  bring(own);
  expect(gains).toEqual([
    ['0', '10'],
    ['0%', '1.5%'],
  ]);
});
