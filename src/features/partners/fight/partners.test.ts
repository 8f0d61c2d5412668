import { afterEach, expect, it, vi } from 'vitest';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { IndustryLevelRefMgr } from '#features/business/building/BuildingRefs';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { eAttributeType } from '#framework/enums/talents';
import { FightAttributionVO } from './FightAttributionVO';
import { FightUtil } from './FightUtil';
import { fightSources } from './fightSources';

const { operate } = eAttributeType;
const SHOP = 3;

/** Partners by id. `operate`: own income per minute. `skill`: bonus to a shop's income in ten-thousandths. */
const partners: Record<number, { operate: number; skill: number; buildingRefId?: number }> = {
  1: { operate: 10.7, skill: 0, buildingRefId: SHOP },
  2: { operate: 33.9, skill: 500 },
  3: { operate: 33.9, skill: 500 },
  4: { operate: 900, skill: 900, buildingRefId: 7 },
};
const ids = Object.keys(partners).map(Number);

fightSources.partners = {
  owns: (id) => id in partners,
  lineUp: () => [],
  idle: () => ids.filter((id) => !partners[id]!.buildingRefId),
  attribute: (id, type) => (type === operate ? partners[id]!.operate : 0),
  power: () => 0,
};
vi.spyOn(IndustryProxy, 're', 'get').mockReturnValue({
  getDecorationValue: () => 5,
  getIndustryEffect: () => 2000,
} as unknown as IndustryProxy);
vi.spyOn(BuildingProxy, 're', 'get').mockReturnValue({
  getIndustryInfoVO: () => ({
    workerNum: 2,
    buildBaseInfoVO: { level: 1, baseValue: 100, singleWorkerValue: 10 },
    talentInfo: [{ refId: -1 }, { refId: 1 }],
  }),
} as unknown as BuildingProxy);
vi.spyOn(IndustryLevelRefMgr, 'it', 'get').mockReturnValue({
  getIndustryLevelRefById: () => ({ baseValue: 100, singleWorkerValue: 10, buffMultiple: 0.5 }),
} as unknown as IndustryLevelRefMgr);
vi.spyOn(PlayerIdentityRefMgr, 'it', 'get').mockReturnValue({
  getPlayerIdentityRefById: () => ({ effect: 1000 }),
} as unknown as typeof PlayerIdentityRefMgr.it);
fightSources.buildingSkill = (talent) => partners[talent]!.skill;

afterEach(() => {
  fightSources.income.length = 0;
  fightSources.talentBonuses.length = 0;
  FightUtil.dispose();
});

it("calculates a shop's income with bonuses from partners, flowers and features", () => {
  fightSources.income.push({ label: 'decoration', money: () => 5 });
  // Fixed income: 100 base + 2 workers x 10 + 5 decoration + 5 bonus = 130. Factor: 1 + 0.5 for the shop's level + 0.1
  // for the player's grade = 1.6. Total: (130 x 1.6 + 10 from the partner) x 1.2 for flowers = 261.6
  expect(FightUtil.getBuildingDollarProfit(SHOP)).toBe(261);
  fightSources.income.push({ label: 'decoration', ratio: () => 4000 });
  // The new bonus of 40 % raises the factor from 1.6 to 2: (130 fixed income x 2 + 10 from the partner) x 1.2 for
  // flowers = 324
  expect(FightUtil.getBuildingDollarProfit(SHOP)).toBe(324);
});

it('finds idle partners who would earn more money in a shop', () => {
  // 5 % of the shop's income of 125, plus the partner's own income of 33.9 = 40.15
  expect(FightUtil.getTalentDollarProfit(SHOP, 2)).toBe(40);
  expect([1, 2, 4].map((talent) => FightUtil.getHigherProfitTalent(SHOP, talent))).toEqual([true, false, false]);
});

it("caches a partner's attributes until `forgetTalent` is called", () => {
  let bonus = 100;
  fightSources.talentBonuses.push({ of: () => FightAttributionVO.parseByArr([[operate, bonus]]) });
  const value = (): number => FightUtil.getAllTalentFightAttributionVO(2).operate;
  const seen = [value()];
  bonus = 150;
  seen.push(value());
  FightUtil.forgetTalent(2);
  seen.push(value());
  expect(seen).toEqual([100, 100, 150]);
  expect(FightUtil.getAllTalentFightAttributionVO(99).operate).toBe(0);
});
