import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { MONEY, owned } from '../kit/goods';
import { newPlayer } from '../testing/newPlayer';
import { welcomeWorkers } from './buildings';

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
