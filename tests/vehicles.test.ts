import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPVehiclePath } from '#features/partners/vehicle/badges';
import { VehicleProxy } from '#features/partners/vehicle/VehicleProxy';
import { VehicleRefMgr } from '#features/partners/vehicle/VehicleRefs';
import * as rules from '#features/partners/vehicle/VehicleRules';
import { VehicleUtil } from '#features/partners/vehicle/VehicleUtil';
import type { VehicleDetailView } from '#features/partners/vehicle/view/VehicleDetailView';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { addVehicle, companions, sendIdleCompanionCounts, vehicleOfPartner } from '#world/kit/companions';
import { grant, MONEY, ownedCount } from '#world/kit/goods';
import { addPartner, powerOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';
import { driver } from './driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from './driver/play';

const [LI, SHEN] = [101, 102];
const [CARRIAGE, BARROW, CART, BARGE] = [212021, 212011, 212012, 212043];
const [IRON, PART, INSCRIPTION] = [200009, 200010, 200158];

const { player } = await startTestGame((world) => setStartLevel(world, 18));
await driver.until(() => VehicleProxy.re.getAllVehicle().length === 2);
const give = (id: number, count: number): void => void grant(player, [{ id, count: count - ownedCount(player, id) }]);
const carriage = () => companions(player).vehicles.find(({ itemRefId }) => itemRefId === CARRIAGE)!;

async function closeAll(): Promise<void> {
  await driver.settle();
  for (const name of driver.views().reverse()) if (name !== 'MainCityView') await driver.closeView(name);
}

it("removes a vehicle's upgrade badge when no further upgrade is possible", async () => {
  give(IRON, 390);
  await driver.open('TalentBattleInfoDialog', [LI]);
  const before = powerOf(player, LI);
  await driver.tap('boxVehicle');
  await driver.tap('list/0/btnEquip');
  await driver.settle();
  expect([vehicleOfPartner(player, LI)?.itemRefId, powerOf(player, LI) - before]).toEqual([CARRIAGE, 180]);

  await driver.tap('boxVehicle');
  await waitForText('VehicleDetailView/lbPower', '180');
  const { btnEnhance, listFact } = (ViewMgr.it.getMediator('VehicleDetailView') as VehicleDetailView).ui;
  await driver.tap('checkHundred');
  await expect.poll(() => RPMgr.isShow(RPVehiclePath.enhance(LI))).toBe(true);
  const preview = listFact.array[0]!;
  await driver.tap('btnEnhance');
  await waitForText('VehicleDetailView/lbPower', '1260');
  // Fewer than 100 levels are left: the preview must include only those.
  expect(Number(preview.value) + Number(preview.gain)).toBe(Number(listFact.array[0]!.value));
  expect(ownedCount(player, IRON)).toBe(0);
  expect(btnEnhance.gray).toBe(true);
  const isLit = async () => {
    await driver.settle();
    return RPMgr.isShow(RPVehiclePath.enhance(LI));
  };
  await expect.poll(isLit).toBe(false);
});

it('applies new vehicle attributes from a refit only after confirmation', async () => {
  give(PART, 30);
  const vehicle = carriage();
  addVehicle(player, CARRIAGE).level = 20;
  sendIdleCompanionCounts(player, [CARRIAGE]);
  await driver.until(() => VehicleProxy.re.getCanRefitVehicleList().length === 2);
  await driver.tap('btnRefit');
  await driver.settle();
  await driver.tap('boxTen');
  await driver.tap('btnRefinement');
  // The server has already chosen the new attributes, but the view shows them only after the animation.
  await expect.poll(() => vehicle.refinementTemporaryVO!.length).toBe(3);
  // Taps on these buttons must have no effect until the animation ends.
  await driver.tap('btnRight');
  await driver.tap('btnconfirm');
  expect(vehicle.refinementTemporaryVO).toHaveLength(3);
  await driver.advance(7000);
  const before = powerOf(player, LI);
  await driver.tap('btnconfirm');
  await driver.settle();
  expect([vehicle.refinementTemporaryVO, powerOf(player, LI) > before]).toEqual([[], true]);
  const power = rules.power(CARRIAGE, vehicle);
  await waitForText('VehicleRefitView/lbPower', String(power));

  const [first] = vehicle.refinementVO!;
  await driver.tap('listGroup/0/btnLock');
  await driver.settle();
  expect(vehicle.refinementVO![0]!.lock).toBe(true);
  await driver.tap('boxTen');
  await driver.tap('btnRefinement');
  await driver.settle();
  expect(vehicle.refinementTemporaryVO![0]!.value).toBe(first!.value);
  await closeAll();
});

it('refits without asking again after the player has rejected a better result', async () => {
  const vehicle = carriage();
  vehicle.refinementVO = vehicle.refinementVO!.map(({ attr }) => ({ attr, value: 10, lock: false }));
  vehicle.refinementTemporaryVO = vehicle.refinementVO.map(({ attr }) => ({ attr, value: 20, lock: false }));
  await VehicleProxy.re.requestVehicleInfoList();
  const own = VehicleProxy.re.getVehicleInfoByUniqueId(vehicle.uniqueId!)!;
  await driver.open('VehicleRefitView', [VehicleRefMgr.it.getVehicleRefById(CARRIAGE), own]);
  await driver.settle();
  const parts = ownedCount(player, PART);
  await driver.tap('btnRefinement');
  await driver.settle();
  expect([driver.views().at(-1), ownedCount(player, PART)]).toEqual(['VehicleRefinementDialog', parts]);
  await driver.tap('btnCancel');
  await driver.settle();
  await driver.tap('btnRefinement');
  await driver.settle();
  expect([driver.views().at(-1), ownedCount(player, PART)]).toEqual(['VehicleRefitView', parts - 1]);
  await closeAll();
});

it("activates a vehicle's echo bonus when all four inscriptions are complete", async () => {
  const barge = addVehicle(player, BARGE);
  barge.level = 40;
  give(INSCRIPTION, 100);
  sendIdleCompanionCounts(player, [BARGE]);
  await driver.until(() => VehicleProxy.re.getCanInscriptionVehicleList().length === 1);
  await driver.open('MainShopView');
  AppFacade.it.tell(NotifyName.SceneBuildingScroll, 'boxVehicle');
  await driver.tap('MainShopView/boxVehicle');
  // Select the second vehicle: the first one in the list belongs to a partner.
  await driver.tap('list/1');
  await driver.settle();
  await driver.tap('btnEpigraph');
  await driver.settle();
  for (let part = 0; part < 4; part++) {
    await driver.tap(`listPart/${part}`);
    for (let step = 0; step < 5; step++) {
      await driver.tap('insetBtn');
      await driver.settle();
    }
  }
  expect(ownedCount(player, INSCRIPTION)).toBe(0);
  const power = await driver.text('VehicleEpigraphView/lbPower');
  await driver.tap('btnEcho');
  await driver.tap('listTab/1');
  await driver.tap('btn');
  await driver.settle();
  expect(barge.inscriptionEffectLevel).toBe(1);
  await driver.closeView('VehicleEchoView');
  expect(Number(await driver.text('VehicleEpigraphView/lbPower'))).toBeGreaterThan(Number(power));
  await closeAll();
});

it('produces the selected number of vehicles from unused ones', async () => {
  give(MONEY, 10 ** 9);
  grant(player, [{ id: BARROW, count: 5 }]);
  await driver.until(() => VehicleProxy.re.getIdleVehicleNum(BARROW) === 6);
  const count = (kind: number) => companions(player).vehicles.filter(({ itemRefId }) => itemRefId === kind).length;
  await driver.open('VehicleProduceView');
  // Opening a preview clears the selected vehicle, so a tap on `btnProduce` then produces nothing.
  await driver.tap('list/0');
  await driver.tap('list/1/imgPreview');
  await driver.settle();
  await driver.closeView('VehicleDetailView');
  await driver.tap('btnProduce');
  await driver.settle();
  expect(count(CART)).toBe(0);
  await driver.tap('list/0');
  await driver.tap('boxNum/btnReduce');
  await driver.tap('btnProduce');
  await waitForText('ItemRewardDialog/listItem/0/labNum', '2');
  await closeRewardDialog();
  expect([count(BARROW), count(CART)]).toEqual([2, 2]);
  await driver.tap('btnQuick');
  await driver.tap('viewOrder1/listQuality/0');
  expect(await driver.text('VehicleQuickProduceView/list/0/labNum')).toBe('1');
  await driver.tap('VehicleQuickProduceView/btnProduce');
  await closeRewardDialog();
  expect([count(BARROW), count(CART), driver.views().at(-1)]).toEqual([0, 3, 'VehicleProduceView']);
  await closeAll();
});

it('updates the list of vehicles in the garage when a partner gets one', async () => {
  const { re } = VehicleProxy;
  const ride = async (talent: number, isMeant: (vehicle: rules.Vehicle) => boolean) => {
    await re.requestVehiclePutOnOrTakeOff(talent, re.getUnclaimedVehicleList().find(isMeant)!.uniqueId, true);
    await driver.settle();
  };
  addPartner(player, SHEN);
  // The cart is the first vehicle in the garage, but the tab for refits leaves it out, because carts can't be refitted.
  await ride(LI, ({ itemRefId }) => itemRefId === CART);
  await driver.open('VehicleGarageView');
  await driver.tap('tab/1');
  await waitForText('VehicleGarageView/list/0/lbName', '画舫');
  await ride(SHEN, ({ itemRefId, level }) => itemRefId === CARRIAGE && level === 20);
  await waitForText('VehicleGarageView/list/0/lbName', '油壁车');
  await closeAll();
});

it('shows the next unused vehicle after the displayed one was assigned', async () => {
  const { re } = VehicleProxy;
  for (const kind of [BARROW, CART, CARRIAGE]) addVehicle(player, kind);
  await re.requestVehicleInfoList();
  VehicleUtil.showVehicleDetailView(re.getUnclaimedVehicleList()[1]!.uniqueId!);
  await driver.tap('VehicleDetailView/owner/btnFirst');
  await driver.tap('listTalent/0/btnEquip');
  await waitForText('VehicleDetailView/owner/btnFirst', Language.putDown);
  await driver.tap('VehicleDetailView/btnRight');
  await waitForText('VehicleDetailView/owner/btnFirst', Language.p803);
  await closeAll();
});
