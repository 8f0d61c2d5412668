import { beforeAll, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Image } from '#engine/ui/Image';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { WorkerPriceRefMgr } from '#features/business/building/BuildingRefs';
import { BuildingUtil } from '#features/business/building/BuildingUtil';
import { shopPartnersBadges } from '#features/business/building/badges';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { BuildingMakeSpeedItem } from '#features/business/building/view/item/BuildingMakeSpeedItem';
import type { BuildingWordAnimation } from '#features/business/building/view/item/BuildingWordAnimation';
import { totalIncome } from '#features/business/building/world/buildings';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eUP_AND_DOWN } from '#framework/enums/buildings';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import { grant, MONEY, ownedCount } from '#world/kit/goods';
import { addPartner } from '#world/kit/partners';

const BOUTIQUE = 1;
const RACK = 31110;
const BETTER_RACK = 311103;
const LEVEL = 6;

const { player } = await startTestGame((world) => {
  world.events.prependListener('created', ({ record }) => {
    record.level = LEVEL;
  });
});

async function enterShop(): Promise<void> {
  await returnToCity(driver);
  await driver.open('IndustryMain', [BOUTIQUE]);
}
const shop = () => BuildingProxy.re.getIndustryInfoVO(BOUTIQUE)!;
const setMoney = (count: number) => grant(player, [{ id: MONEY, count: count - ownedCount(player, MONEY) }]);

beforeAll(async () => {
  setMoney(1_000_000);
  await BuildingProxy.re.sendUnlockIndustry(BOUTIQUE);
  for (let level = 1; level < 5; level++) await BuildingProxy.re.sendBuildingLevelUp(BOUTIQUE);
  await driver.settle();
});

/** Picture shown in a furniture slot. */
const picture = (slot: number): string => {
  const room = ViewMgr.it.getMediator('IndustryMain')!.ui.panel.getChildAt(0)!;
  return (room.getChildByName(`${slot}_1`) as Image).skin;
};

it('restores the furniture in the room after a preview', async () => {
  await enterShop();
  await driver.tap('btnDecorate');
  await driver.settle();
  const room = () => [picture(RACK), IndustryProxy.re.getSlotFurnitureId(RACK), totalIncome(player)];
  const before = room();
  const money = ownedCount(player, MONEY);
  await driver.tap('list/1/imgBg');
  await driver.until(() => picture(RACK) !== before[0]);
  await driver.tap('btnClose');
  await driver.until(() => picture(RACK) === before[0]);
  expect(room()).toEqual(before);
  // The amount may have grown, since the shop keeps earning money during the test.
  expect(ownedCount(player, MONEY)).toBeGreaterThanOrEqual(money);
});

/** Income per minute, as displayed or computed in different places of the game. */
function income() {
  const { ui } = ViewMgr.it.getMediator('IndustryMain')!;
  const decoration = BuildingUtil.buildingBasicsProfit(BOUTIQUE).find(
    ({ countOne }) => countOne === Language.decoration,
  );
  const { boxWordAnimation } = ViewMgr.it.getMediator('MainHallView')!.ui;
  const [gain] = boxWordAnimation.children as BuildingWordAnimation[];
  return {
    inside: ui.lbMoneySpeed.text,
    aboveRoof: gain!.originNum * 12,
    street: FightUtil.getBuildingTotalDollarProfit(),
    details: decoration!.countTwo,
    world: totalIncome(player),
  };
}

it('shows the higher income everywhere after a furniture purchase', async () => {
  await enterShop();
  expect(income()).toEqual({ inside: '2310/分钟', aboveRoof: 2310, street: 2310, details: '+0', world: 2310 });
  await driver.tap('btnDecorate');
  const plain = picture(RACK);
  await driver.tap('list/1/btnBuy');
  await driver.tap('btnConfirm');
  await driver.until(() => picture(RACK) !== plain);
  expect(income()).toEqual({ inside: '2331/分钟', aboveRoof: 2331, street: 2331, details: '+10', world: 2331 });
});

it('explains why no partner can be assigned to a shop', async () => {
  await enterShop();
  await driver.tap('btnSettle');
  const tip = vi.spyOn(gameHooks, 'showTips');
  const partners = vi.spyOn(TalentProxy.re, 'talentInfoVOs', 'get').mockReturnValue([]);
  await driver.tap('btnAuto');
  expect(tip).toHaveBeenLastCalledWith(Language.nobodyToSeat);
  partners.mockRestore();
  await driver.tap('btnAuto');
  await driver.until(() => shop().talentInfo[0]!.refId > 0);
  await driver.settle();
  await driver.tap('btnAuto');
  expect(tip).toHaveBeenLastCalledWith(Language.bestAreSeated);
});

it('assigns the best partners to a shop with one tap', async () => {
  const people = [101, 105, 109, 112];
  for (const id of people.slice(1)) addPartner(player, id);
  await driver.until(() => TalentProxy.re.getTalentNum() === people.length);
  await enterShop();
  await driver.tap('btnSettle');
  const seated = () => shop().talentInfo.flatMap(({ refId }) => (refId > 0 ? [refId] : []));
  const worth = (id: number) => FightUtil.getTalentDollarProfit(BOUTIQUE, id);
  // Put the weakest partner into the first position.
  const ranked = people.sort((a, b) => worth(b) - worth(a));
  await BuildingProxy.re.sendIndustryTalentOpera(BOUTIQUE, { index: 0, refId: 101 }, eUP_AND_DOWN.down);
  await BuildingProxy.re.sendIndustryTalentOpera(BOUTIQUE, { index: 0, refId: ranked.at(-1)! }, eUP_AND_DOWN.up);
  const before = FightUtil.getBuildingTotalDollarProfit();
  const told = vi.spyOn(BuildingMakeSpeedItem.prototype, 'setData');
  await driver.tap('btnAuto');
  await driver.until(() => seated().length === 2 && !seated().includes(ranked.at(-1)!));
  await driver.until(() => told.mock.calls.length > 0);
  expect(told.mock.calls).toEqual([[before, totalIncome(player), Language.p541]]);
  expect(seated()).toEqual(ranked.slice(0, 2));
  expect(FightUtil.getBuildingTotalDollarProfit()).toBe(totalIncome(player));
});

const hundreds = (count: number): void => void setMoney(100 * count);

it.each([
  // The badge turns off in spite of enough money: the next level also costs bricks, which the player doesn't have.
  ['Extend', () => hundreds(53), () => BuildingProxy.re.sendBuildingLevelUp(BOUTIQUE).then(() => hundreds(1e6))],
  ['Extension', () => hundreds(19), () => BuildingProxy.re.sendIndustryRecruitment(BOUTIQUE, 10)],
  ['Decorate', () => hundreds(8), () => IndustryProxy.re.sendBuildingFurnitureUnlock(BETTER_RACK)],
  ['Settle', () => sendHome(), () => driver.tap('btnAuto')],
])('turns off the shop badge %s after the player has acted on it', async (name, cause, act) => {
  const isLit = () => RPMgr.isShow(shopPartnersBadges.path(BOUTIQUE, name));
  hundreds(0);
  await driver.until(() => !isLit());
  await cause();
  await driver.until(isLit);
  await act();
  await driver.until(() => !isLit());
});

async function sendHome(): Promise<void> {
  await enterShop();
  await driver.tap('btnSettle');
  const { index, refId } = shop().talentInfo[0]!;
  await BuildingProxy.re.sendIndustryTalentOpera(BOUTIQUE, { index, refId }, eUP_AND_DOWN.down);
}

it('shows the price of only as many workers as the shop has room for', async () => {
  hundreds(1e6);
  await enterShop();
  const { btnExtension, labWorketNum } = ViewMgr.it.getMediator('IndustryMain')!.ui;
  expect(btnExtension.gray).toBe(false);
  const room = () => GlobalData.player.playerLevelRef!.maxWorkerNum - shop().workerNum;
  await BuildingProxy.re.sendIndustryRecruitment(BOUTIQUE, room() - 2);
  await driver.tap('imgTen');
  const next = WorkerPriceRefMgr.it.pricesOf(BOUTIQUE).slice(shop().workerNum);
  await driver.until(() => labWorketNum.text === MathUtil.brief(next[0]! + next[1]!));
  await BuildingProxy.re.sendIndustryRecruitment(BOUTIQUE, room());
  await driver.until(() => btnExtension.gray);
  await driver.tap('btnExtension');
  await driver.sees('ItemInfoDialog');
});
