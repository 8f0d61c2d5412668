import { expect, it } from 'vitest';
import { LuckyCatProxy } from '#features/business/luckyCat/LuckyCatProxy';
import { addCat } from '#features/business/luckyCat/world/cats';
import { TempleProxy } from '#features/business/temple/TempleProxy';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { syncServerTime } from '#framework/time/syncServerTime';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { BuildingProxy } from './BuildingProxy';
import { IndustryProxy } from './IndustryProxy';
import { totalIncome } from './world/buildings';

const BOUTIQUE = 1;
const PLUM = 1;
const GODS_FROM = 15;
const HALF_HOUR = 1_800_000;

it('computes the same shop income on the client and the local server', async () => {
  const { world, player } = await startTestGame((world) =>
    world.events.prependListener('created', ({ record }) => {
      record.level = GODS_FROM;
    }),
  );
  const incomes: number[][] = [];
  const note = (): unknown => incomes.push([FightUtil.getBuildingTotalDollarProfit(), totalIncome(player)]);

  await BuildingProxy.re.sendUnlockIndustry(BOUTIQUE);
  note();
  const { level } = addCat(player, BOUTIQUE);
  player.tell(CmdCode.BuildingCatActiveBc, { buildingRefId: BOUTIQUE, catLevel: level, reward: [] });
  await driver.until(() => LuckyCatProxy.re.isBuyLuckyCat(BOUTIQUE));
  note();
  await TempleProxy.re.sendFiveGodsUnlock(PLUM);
  note();
  world.clock.advance(HALF_HOUR);
  await syncServerTime();
  await driver.until(() => IndustryProxy.re.getIndustryEffect(BOUTIQUE) > 0);
  note();
  expect(incomes).toEqual([
    [600, 600],
    [800, 800],
    [816, 816],
    [840, 840],
  ]);
});
