import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { BuildingRandomEventRefMgr } from '#features/business/building/BuildingRefs';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { gameHooks } from '#framework/hooks';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { grant, ownedCount } from '#world/kit/goods';
import { addPartner, talentsOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';

const [POINTS, CARD] = [100009, 200059];

const { player } = await startTestGame((world) => setStartLevel(world, 15));
vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
await driver.open('LeafEventView');
await driver.settle();

const top = (): string | undefined => driver.views().at(-1);
async function settled(view: string): Promise<void> {
  await driver.sees(view);
  await driver.settle();
}

it("keeps a random event open if the player can't pay for the chosen answer", async () => {
  const waiting = BuildingProxy.re.getEventLength();
  await driver.tap('btnEvent');
  await settled('ShopManagementDialog');
  vi.spyOn(ItemUtils, 'checkAndShowConsumeEnoughWithLog').mockReturnValueOnce(false);
  await driver.tap('listAnswer/0');
  await driver.settle();
  expect([top(), BuildingProxy.re.getEventLength()]).toEqual(['ShopManagementDialog', waiting]);
  await driver.tap('listAnswer/1');
  await settled('ShopManagementSubDialog');
  expect(BuildingProxy.re.getEventLength()).toBe(waiting - 1);
  await driver.closeView('ShopManagementSubDialog');
});

it('grants marketing points for random events, including errands of partners', async () => {
  expect(talentsOf(player).length).toBeGreaterThan(0);
  for (let isSent = false; !isSent; ) {
    const before = ownedCount(player, POINTS);
    await driver.tap('btnEvent');
    await driver.until(() => top() !== 'LeafEventView');
    await driver.settle();
    const asked = top();
    if (asked === 'ShopManagementDialog') await driver.tap('listAnswer/1');
    else if (asked === 'ShopTalentDialog') {
      await driver.tap('btnOnbattle');
      await driver.tap('btnDispatch');
      isSent = true;
    }
    await driver.until(() => ['ShopManagementSubDialog', 'TalentThankDialog'].includes(top()!));
    expect(ownedCount(player, POINTS)).toBeGreaterThan(before);
    await driver.closeView(top()!);
    await driver.settle();
  }
});

it('completes all random events at once in automatic mode', async () => {
  grant(player, [{ id: CARD, count: 3 }]);
  await ItemProxy.re.sendItemUse(CARD, 3);
  await driver.until(() => BuildingProxy.re.getEventLength() >= 3);
  await driver.tap('imgAuto');
  await driver.until(() => BuildingProxy.re.getOneKey());
  await driver.settle();
  await driver.tap('btnEvent');
  await settled('ItemRewardDialog');
  expect([BuildingProxy.re.getEventLength(), BuildingProxy.re.getEvent()]).toEqual([0, null]);
});

it('offers suitable partners for an errand, or all partners if none is suitable', async () => {
  const [WOMAN, MAN] = [101, 102];
  for (const id of [WOMAN, MAN]) addPartner(player, id);
  await driver.until(() => [WOMAN, MAN].every((id) => TalentProxy.re.getTalentInfoVO(id)));
  const { it: events } = BuildingRandomEventRefMgr;
  const errand = events.getBuildingRandomEventRefById(201)!;
  const offered = (asked: { gender: number; country: number }): number[] => {
    vi.spyOn(events, 'getBuildingRandomEventRefById').mockReturnValueOnce({ ...errand, ...asked });
    return TalentProxy.re.getDispatchScreen(201).map(({ talentRefId }) => talentRefId);
  };
  const men = offered({ gender: 1, country: 0 });
  const all = offered({ gender: 0, country: 0 });
  expect([men.includes(MAN), men.includes(WOMAN)]).toEqual([true, false]);
  expect(all).toEqual(expect.arrayContaining([WOMAN, MAN]));
  expect(offered({ gender: 0, country: 9 })).toEqual(all);
});
