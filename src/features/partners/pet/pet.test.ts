import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { Language } from '#framework/Language';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { companions } from '#world/kit/companions';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { PetProxy } from './PetProxy';
import { PetRefMgr } from './PetRefs';

const LI = 101;
const [HEN, CAT, DOG] = [212071, 212073, 212074];
const [FOOD, STONE, TICKET] = [200115, 200116, 200114];

const { player } = await startTestGame((world) => setStartLevel(world, 23));
const { re } = PetProxy;
const top = (): string | undefined => driver.views().at(-1);
const give = (id: number, count: number): void => void grant(player, [{ id, count }]);
const lights = (step: string): boolean => RPMgr.isShow(RPPathMgr.p2(RPTalentPath.talentOnBattlePetPath(LI), step));
const orderOf = (kind: number): number => PetRefMgr.it.getPetRefById(kind)?.order ?? 0;
const kinds = (): number[] => re.getAllPet().map(({ itemRefId }) => itemRefId);

it('spends tickets on ten eggs only after a confirmation', async () => {
  await driver.open('PetLotteryView');
  await waitForText('costTen', '10');
  await driver.tap('btnTen');
  // Tickets aren't spent before the player confirms.
  expect(ownedCount(player, TICKET)).toBe(10);
  await driver.tap('btnOK');
  await driver.sees('PetLotteryResultView');
  await waitForText('btnOK', '再孵十枚');
  expect([ownedCount(player, TICKET), kinds().length]).toEqual([0, companions(player).pets.length]);
  const last = Number(/\d+/.exec(await driver.skin('egg9/imgInside')));
  expect(orderOf(last)).toBe(Math.max(...kinds().map(orderOf)));
  await driver.closeView('PetLotteryResultView');
});

it('asks for confirmation before diamonds are spent on an egg', async () => {
  await driver.tap('btnOne');
  await driver.sees('PetLotteryResultView');
  await waitForText('btnOK', '再孵一枚');
  await driver.tap('btnOK');
  const before = ownedCount(player, DIAMONDS);
  await waitForText('PetLotteryConfirmView/viewCost', '100');
  await driver.tap('btnCancel');
  await driver.settle();
  expect([ownedCount(player, DIAMONDS), top()]).toEqual([before, 'PetLotteryView']);
  await driver.closeView('PetLotteryView');
});

it("upgrades a pet's level, soul and stars", async () => {
  // Remove the pets that hatched in earlier tests: their kinds are random.
  companions(player).pets.length = 0;
  Object.assign(player.record.items, { [FOOD]: 0, [STONE]: 0 });
  await re.requestPetInfo();
  give(CAT, 2);
  give(HEN, 1);
  await driver.until(() => kinds().length === 3);
  await driver.advance(1000);
  expect(lights(RPPathMgr.None)).toBe(true);
  const cat = re.getAllPet().find(({ itemRefId }) => itemRefId === CAT)!;
  await driver.open('PetBag');
  await re.requestPetPutOnOrTakeOff(LI, cat.uniqueId, true);
  const before = TalentProxy.re.getTalentPower(LI);
  give(FOOD, 20);
  await driver.tap('list/0');
  await driver.settle();
  await driver.tap('checkTen');
  await driver.tap('btnUpgrade');
  // Five levels cost 20 food, which is all that the player has.
  await waitForText('lbLevel', 'Lv.5');
  expect(ownedCount(player, FOOD)).toBe(0);
  expect(TalentProxy.re.getTalentPower(LI)).toBeGreaterThan(before);

  give(STONE, 30);
  await driver.tap('tabSide/1');
  for (const stones of [10, 5]) {
    const rest = ownedCount(player, STONE) - stones;
    await driver.tap('btnQuickInject');
    await driver.until(() => ownedCount(player, STONE) === rest);
    await driver.settle();
  }
  await driver.tap('btnInjectOne');
  await driver.sees('PetInjectSucView');
  await driver.closeView('PetInjectSucView');
  await waitForText('lbLevel', '1阶');

  await driver.tap('tabSide/2');
  await waitForText('txtBreakCostNum', '1/1');
  await driver.tap('btnBreakOne');
  await driver.sees('PetBreakSucView');
  await driver.closeView('PetBreakSucView');
  await waitForText('txtBreakCostNum', '0/1');
  expect([cat.breakLevel, kinds().sort()]).toEqual([1, [HEN, CAT]]);
});

it('refunds food, soul stones and spent pets when a pet is reset', async () => {
  await driver.tap('owner/btnFirst');
  await driver.sees('PetBag');
  await driver.tap('tab/1');
  await driver.settle();
  await driver.tap('list/0');
  await driver.settle();
  await driver.tap('btnReset');
  await driver.settle();
  // The dialog mustn't promise to keep the stars: partners keep theirs after a reset, but pets don't.
  expect(await driver.text('TalentRebuildDialog')).not.toContain(Language.p783);
  await driver.tap('btnSuc');
  await closeRewardDialog();
  expect([ownedCount(player, FOOD), ownedCount(player, STONE)]).toEqual([20, 30]);
  await driver.until(() => kinds().filter((kind) => kind === CAT).length === 2);
  await driver.closeView('PetDetailView');
  await driver.closeView('PetBag');
});

it('activates a complete page of the pet book when the player taps its button', async () => {
  await driver.open('PetBookView');
  give(DOG, 1);
  await driver.until(() => re.getBookCanActive(2));
  await driver.settle();
  expect(await driver.skin('list/1/btnActive')).toContain('Gold');
  await driver.tap('list/1/btnActive');
  await driver.until(() => re.getBookIsActive(2));
  await waitForText('listEffect/1/lbNow', '1%');
  await driver.closeView('PetBookView');
  await driver.open('PetBag');
  await driver.tap('tab/1');
  const frame = await driver.skin('list/0/imgBG');
  await driver.tap('btnSellPet');
  await driver.settle();
  expect(await driver.skin('listQuality/1/imgQuality')).toBe(frame);
  await driver.tap('listQuality/1');
  await driver.tap('btnOK');
  await driver.tap('btnSuc');
  await closeRewardDialog();
  expect(kinds()).toEqual([HEN]);
});

it("shows a pet's star badge only if the whole line-up has pets of that quality", async () => {
  const others = TalentProxy.re.getTypeTalentInfoVOs(true).filter(({ talentRefId }) => talentRefId !== LI);
  const count = others.length + 2;
  const wear = (talent: number, kind: number) =>
    re.requestPetPutOnOrTakeOff(talent, re.getAllIdlePet().find((pet) => pet.itemRefId === kind)!.uniqueId, true);
  const calls = async (): Promise<boolean> => {
    await driver.advance(1000);
    return lights('Break');
  };
  give(CAT, count);
  await driver.until(() => re.getIdlePetNum(CAT) === count);
  await wear(LI, CAT);
  expect(await calls()).toBe(false);
  for (const { talentRefId } of others) await wear(talentRefId, CAT);
  expect(await calls()).toBe(true);
  await wear(others[0]!.talentRefId, HEN);
  expect(await calls()).toBe(false);
});

it('updates the pet list when pets are taken away from their partners', async () => {
  await driver.open('PetBag');
  for (const tab of [1, 0, 1, 0]) {
    await driver.tap(`tab/${tab}`);
    await driver.settle();
    const [pet] = re.getWearPet(true);
    await re.requestPetPutOnOrTakeOff(pet!.talentRefId, pet!.uniqueId, false);
    await driver.settle();
  }
  await waitForText('list/0/lbName', '橘猫');
});
