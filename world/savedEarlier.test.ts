import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gunzipSync } from 'node:zlib';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { eReceiveStatus } from '#framework/enums/views';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import { Clock, DAY } from './Clock';
import type { WorldData } from './Store';
import { Client } from './testing/Client';
import { startWorld, type World } from './world';

/**
 * World that an older version saved, with a paying player on day 8. The bots and the public chat were removed from the
 * file: the server adds new bots.
 */
const saved = gunzipSync(readFileSync(join(import.meta.dirname, 'testing/savedEarlier.json.gz')));
const before = (JSON.parse(saved.toString()) as WorldData).players[0]!;
const { street, partners, email } = before.features as Record<string, any>;

const dataDir = mkdtempSync(join(tmpdir(), 'world-'));
const clock = new Clock(() => before.offlineTime);
let world: World;
let client: Client;

beforeAll(async () => {
  writeFileSync(join(dataDir, 'world.json'), saved);
  world = await startWorld({ port: 0, dataDir, clock });
  client = await Client.login(world, 'mei', { isNew: false });
});
afterAll(async () => {
  await world.close();
  rmSync(dataDir, { recursive: true });
});

it('restores items, shops, partners, mails and the guild from an older save', async () => {
  const { items, level, nickname, playerId } = before;
  expect(client.player).toMatchObject({ level, nickname, playerId });
  const { item } = await client.send(CmdCode.ItemList, {});
  const bag = new Map(item.map(({ itemRefId, count }) => [itemRefId, Number(count)]));
  expect(Object.entries(items).filter(([id, count]) => (bag.get(Number(id)) ?? 0) < count)).toEqual([]);

  const { industry } = await client.send(CmdCode.BuildingInfoList, {});
  const shops = industry.map(({ baseInfo, workerNum }) => [`${baseInfo!.refId}`, baseInfo!.level, workerNum]);
  expect(shops).toEqual(Object.entries<any>(street.shops).map(([id, shop]) => [id, shop.level, shop.workers]));
  const { talentInfo } = await client.send(CmdCode.TalentList, {});
  expect(talentInfo.map((one) => [one.talentRefId, one.level, one.buildingRefId])).toEqual(
    partners.talents.map((one: any) => [one.talentRefId, one.level, one.buildingRefId]),
  );
  const letters = (await client.send(CmdCode.EmailList, {})).email.map(({ emailId }) => emailId);
  const kept = email.letters.filter((letter: any) => letter.expireTime > clock.now());
  expect(letters).toEqual(expect.arrayContaining(kept.map((letter: any) => letter.emailId)));
  expect((await client.send(CmdCode.GuildInfo, {})).guildInfo?.baseInfo?.name).toBe('云锦社');
});

it('keeps purchases from an older save', async () => {
  const any = { activityId: '' };
  expect(await client.send(CmdCode.DynamicEasyPassInfo, any)).toMatchObject({ buyAdvancedReward: true });
  expect(await client.send(CmdCode.DynamicGrowFundInfo, any)).toMatchObject({ info: { buy: true } });
  expect(await client.send(CmdCode.DynamicFirstChargeInfoList, any)).toMatchObject({
    firstChargeInfos: [{ status: eReceiveStatus.canReceive }, { status: eReceiveStatus.canReceive }],
  });
  expect(await client.send(CmdCode.DailyRechargeInfo, any)).toMatchObject({ rechargeInfo: { count: 60 } });
  expect(await client.send(CmdCode.SignInRechargeInfo, any)).toMatchObject({
    info: { continuityDays: 2, rewardedCountIds: [1] },
  });
  expect(await client.send(CmdCode.HorsePetInfo, any)).toMatchObject({ gift: [{ refId: 1, buyCountDaily: 1 }] });
  const { infos } = await client.send(CmdCode.MonthlyCardInfo, {});
  expect(infos.map(({ days }) => days)).toEqual([120, 30, 0, 0]);
});

it('counts earlier progress for main tasks that an update has added', async () => {
  const type = CmdTaskType.mainType;
  const now = async () => (await client.send(CmdCode.TaskInfoList, { type: [type] })).taskInfo[0]!;
  const done: number[] = [];
  for (let task = await now(); task.state === TaskState.Achieved; task = await now()) {
    await client.send(CmdCode.TaskReward, { type, taskRefId: task.taskRefId });
    done.push(task.taskRefId);
  }
  // Main tasks that ask the player to complete the six levels of the story's second chapter.
  expect(done).toEqual(expect.arrayContaining([1507, 1508, 1509, 1510, 1511, 1512]));
});

it('completes a friend request that was pending in an older save', async () => {
  const failed = vi.spyOn(console, 'error');
  const friends = async () => (await client.send(CmdCode.FriendList, { type: 1 })).friend.length;
  expect(await friends()).toBe(2);
  clock.advance(DAY);
  expect(await friends()).toBe(3);
  expect(failed).not.toHaveBeenCalled();
});
