import { expect, it, vi } from 'vitest';
import { ClothingSuitRefMgr } from '../../DressRefs';
import { suitSkillAt, suitSkillText } from './suitSkill';

const row = (stage: number, desc = '', skill = '') => ({ refId: 1, stage, desc, skill, cost: '', effect: null });
vi.spyOn(ClothingSuitRefMgr, 'it', 'get').mockReturnValue({
  getStageRefs: () => [row(0), row(1), row(2, '两成', '0_2000'), row(3), row(4, '五成', '0_3050')],
} as unknown as ClothingSuitRefMgr);

it.each([
  [0, '', '两成（2阶激活）'],
  [3, '两成', '两成（4阶再提高30%）'],
  [5, '五成', '五成'],
])('describes the current and the next skill of a suit at stage %i', (stage, now, text) => {
  expect([suitSkillAt(1, stage), suitSkillText(1, stage)]).toEqual([now, text]);
});
