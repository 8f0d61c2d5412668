import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdRankType } from '#protocol/net';
import { MONEY } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { totalIncome } from './buildings';

const game = setUpPlayer();
const [BOUTIQUE, COUNTER, RACK, SECOND_RACK] = [1, 31101, 31110, 31111];

it('places free furniture in each unlocked slot, without extra income', async () => {
  const { client, player } = game;
  player.record.items[MONEY] = 1_000_000;
  const furnished = async () =>
    (await client.send(CmdCode.BuildingInfoList, {})).furniture!.slotInfo.map(({ furnitureSlotId }) => furnitureSlotId);
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: BOUTIQUE });
  expect([await furnished(), totalIncome(player)]).toEqual([[COUNTER, RACK], 600]);
  for (let level = 1; level < 4; level++) await client.send(CmdCode.BuildingLevelUp, { buildingRefId: BOUTIQUE });
  expect(await furnished()).toEqual([COUNTER, RACK, SECOND_RACK]);
});

it('sells each piece of furniture only once, and only after the piece it requires', async () => {
  const { client, player } = game;
  player.record.items[MONEY] = 1_000_000;
  player.record.level = 30;
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: BOUTIQUE });
  const before = totalIncome(player);
  const [first, second, third] = [1, 2, 3].map((piece) => RACK * 10 + piece);
  await expect(client.send(CmdCode.BuildingFurnitureUnlock, { refId: third! })).rejects.toBeDefined();
  await client.send(CmdCode.BuildingFurnitureUnlock, { refId: second! });
  for (const refId of [first, second]) {
    await expect(client.send(CmdCode.BuildingFurnitureUnlock, { refId: refId! })).rejects.toBeDefined();
  }
  expect(totalIncome(player)).toBeGreaterThan(before);
  const set = (slotRefId: number) => client.send(CmdCode.BuildingFurnitureSet, { slotRefId, furnitureRefId: second! });
  await expect(set(COUNTER)).rejects.toBeDefined();
  expect(await set(RACK)).toMatchObject({ slotRefId: RACK, furnitureRefId: second });
});

it('raises the scores of bots in the furniture ranking over time', async () => {
  const { client, player } = game;
  const sum = async () => {
    const { rankInfos } = await client.send(CmdCode.RankInfo, { type: CmdRankType.buildingFurnitureValue1 });
    expect(rankInfos.some(({ playerId }) => playerId === player.id)).toBe(false);
    return rankInfos.reduce((all, { playerScore }) => all + Number(playerScore), 0);
  };
  const before = await sum();
  for (let day = 0; day < 7; day++) game.clock.advance(86_400_000);
  expect(await sum()).toBeGreaterThan(before);
});
