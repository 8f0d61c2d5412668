import { afterEach, beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { Clock } from '../Clock';
import { RESULT } from '../handlers';
import { MONEY, owned } from '../kit/goods';
import type { Player } from '../Player';
import { Client } from '../testing/Client';
import { startWorld, type World } from '../world';

const MINUTE = 60_000;
const BRICKS = 200002;

let world: World;
let clock: Clock;
let client: Client;
let player: Player;

beforeEach(async () => {
  clock = new Clock(() => Date.UTC(2026, 5, 1, 4));
  world = await startWorld({ port: 0, clock });
  client = await Client.login(world, 'a');
  player = world.players.get((await client.register()).player!.playerId)!;
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
});
afterEach(() => world.close());

const visitors = async () => (await client.send(CmdCode.BuildingRandomEventInfo, {})).info;

it('brings a bargain to an open shop, says when the next one is due, and sells it once', async () => {
  expect(await visitors()).toEqual([]);
  clock.advance(2 * MINUTE);
  const told = client.next(CmdCode.PlayerBc);
  const [visitor] = await visitors();
  expect(visitor).toMatchObject({ buildingRefId: 1, eventRefId: 401 });
  expect((await told).attr[0]).toMatchObject({ key: 'nextRandomTime', int64Value: clock.now() + 3 * MINUTE });

  const buy = () => client.send(CmdCode.BuildingRandomEventComplete, { buildingRefId: 1, eventRefId: 401 });
  player.record.items[MONEY] = 0;
  await expect(buy()).rejects.toMatchObject({ result: RESULT.notEnough });
  player.record.items[MONEY] = 1_000_000;
  const { reward } = await buy();
  expect(reward).toMatchObject([{ itemRefId: BRICKS }]);
  expect(owned(player, BRICKS)).toBe(Number(reward[0]!.count));
  expect(owned(player, MONEY)).toBeLessThan(1_000_000);
  await expect(buy()).rejects.toBeDefined();
  expect(await visitors()).toEqual([]);
});

it('lets nobody wait for ever', async () => {
  clock.advance(2 * MINUTE);
  const [first] = await visitors();
  clock.advance(10 * MINUTE);
  expect(await visitors()).not.toContainEqual(first);
});
