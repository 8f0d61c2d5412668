import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { MONEY, owned, pay } from '#world/kit/goods';
import { newPlayer } from '#world/testing/newPlayer';
import { totalIncome, welcomeWorkers } from './buildings';

const SHOP = 1;
const game = newPlayer();

it('lets the workers of a shop go for what she paid, but nothing for those who came by themselves', async () => {
  const { client, player } = game;
  player.record.items[MONEY] = 100_000;
  const reset = () => client.send(CmdCode.ResetIndustry, { buildingRefId: SHOP });
  await expect(reset()).rejects.toBeDefined();
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: SHOP });
  await expect(reset()).rejects.toBeDefined();
  const before = owned(player, MONEY);
  await client.send(CmdCode.IndustryRecruitment, { buildingRefId: SHOP, count: 3 });
  welcomeWorkers(player, 2);
  expect(owned(player, MONEY)).toBeLessThan(before);
  const { industry } = await reset();
  expect([industry!.workerNum, industry!.baseInfo!.level, owned(player, MONEY)]).toEqual([0, 1, before]);
});

it('lends the seconds by which her counter runs ahead, once', async () => {
  const { client, player, clock } = game;
  player.record.items[MONEY] = 100_000;
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: SHOP });
  player.record.items[MONEY] = 0;
  const seconds = (count: number) => [{ id: MONEY, count: (count * totalIncome(player)) / 60 }];
  expect([pay(player, seconds(9)), pay(player, seconds(2))]).toEqual([true, false]);
  clock.advance(10_000);
  await client.send(CmdCode.DollarRewardInfo, {});
  expect(owned(player, MONEY)).toBe(seconds(1)[0]!.count);
});
