import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { PrivilegeType } from '../PrivilegeRules';

const game = setUpPlayer();
const { SystemPrivilege, weeklyCard } = CmdPayType;
const { guard: GUARD, post: POST } = PrivilegeType;
const FACTORY_LEVEL = 13;
const CITIES_LEVEL = 16;

async function buy(payType: CmdPayType, refId: number, productId: number): Promise<void> {
  const param = `${refId}`;
  await game.client.send(CmdCode.GetGameOrderId, { payType, productId, payChannelId: 0, param });
  game.world.events.emit('paid', game.player, { payType, productId, param, price: 0, time: 0 });
}
const daysOf = async (type: number): Promise<number> => {
  const { infos } = await game.client.send(CmdCode.SystemPrivilegeInfo, {});
  const end = Number(infos.find((info) => info.type === type)!.expireTime);
  return end < 0 ? end : (end * 1000 - game.clock.now()) / DAY;
};
const gift = (type: number) => game.client.send(CmdCode.SystemPrivilegeDailyReward, { type });

it('adds the remaining days when a privilege is renewed early', async () => {
  const { player, clock } = game;
  await expect(buy(SystemPrivilege, 61, 1030)).rejects.toBeDefined();
  player.record.level = FACTORY_LEVEL;
  await buy(SystemPrivilege, 61, 1030);
  clock.ahead += 28 * DAY;
  await buy(SystemPrivilege, 61, 1030);
  expect(await daysOf(GUARD)).toBe(32);
  const before = ownedCount(player, DIAMONDS);
  await gift(GUARD);
  expect(ownedCount(player, DIAMONDS) - before).toBe(30);
  await expect(gift(GUARD)).rejects.toBeDefined();
  clock.ahead += DAY;
  await gift(GUARD);
  clock.ahead += 31 * DAY;
  await expect(gift(GUARD)).rejects.toBeDefined();
});

it('grants the remaining daily gifts when a privilege becomes permanent', async () => {
  const { player, clock } = game;
  player.record.level = CITIES_LEVEL;
  await buy(SystemPrivilege, 21, 1018);
  await gift(POST);
  const before = ownedCount(player, DIAMONDS);
  await buy(SystemPrivilege, 22, 1068);
  expect(ownedCount(player, DIAMONDS) - before).toBe(680 + 30 * 20);
  clock.ahead += 1000 * DAY;
  expect(await daysOf(POST)).toBe(-1);
  await expect(gift(POST)).rejects.toBeDefined();
  await expect(buy(SystemPrivilege, 21, 1018)).rejects.toBeDefined();
});

it('grants seven daily gifts with a weekly card', async () => {
  const { client, clock } = game;
  await buy(weeklyCard, 1, 1018);
  let gifts = 0;
  for (let day = 0; day < 9; day++) {
    const took = client.send(CmdCode.WeeklyCardDailyReward, { refId: 1 });
    gifts += await took.then(() => 1).catch(() => 0);
    clock.ahead += DAY;
  }
  expect(gifts).toBe(7);
});
