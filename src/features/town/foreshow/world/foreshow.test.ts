/*
 * Checks on the server side that an announced feature pays its reward once, and only after
 * unlocking. A second test covers saving a home name and asking for the homes of neighbours and of
 * an unknown player.
 */
import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { TaskState } from '#protocol/net';
import { DIAMONDS, grant, ownedCount, RENOWN } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const [TASKS, GRADES, CLOSED] = [104, 108, 202];

it('grants the reward for an announced game feature once after it has unlocked', async () => {
  const { client, player } = game;
  const states = async () => {
    const { infos } = await client.send(CmdCode.FuncForeShowInfo, {});
    // A feature that isn't announced has no info, so its state is undefined.
    return [TASKS, GRADES, CLOSED].map((id) => infos.find(({ refId }) => refId === id)?.state);
  };
  const take = (refId: number) => client.send(CmdCode.FuncForeShowReward, { refId });
  const { Accepted, Achieved, Finished } = TaskState;

  expect(await states()).toEqual([Accepted, Accepted, undefined]);
  await expect(take(TASKS)).rejects.toBeDefined();
  // This much renown unlocks TASKS, but not GRADES.
  grant(player, [{ id: RENOWN, count: 100 }]);
  expect(await states()).toEqual([Achieved, Accepted, undefined]);
  const before = ownedCount(player, DIAMONDS);
  await take(TASKS);
  // Each is refused for its own reason: TASKS is already claimed, GRADES is still locked, and
  // CLOSED isn't announced.
  for (const id of [TASKS, GRADES, CLOSED]) await expect(take(id)).rejects.toBeDefined();
  // The 20 diamonds come from the single successful claim; the refused ones paid nothing.
  expect([ownedCount(player, DIAMONDS) - before, await states()]).toEqual([20, [Finished, Accepted, undefined]]);
});

it("saves only valid names for the player's home", async () => {
  const { client, world, player } = game;
  await client.send(CmdCode.PlayerMansionSave, { homeName: ' 听雨轩 ' });
  await expect(client.send(CmdCode.PlayerMansionSave, { homeName: '<b>' })).rejects.toBeDefined();
  // The surrounding spaces are gone, and the refused name hasn't replaced the saved one.
  expect((await client.send(CmdCode.PlayerMansionInfo, {})).homeName).toBe('听雨轩');
  const neighbours = [...world.players.values()].filter((one) => one.isNeighbour);
  const homes = await Promise.all(neighbours.map(({ id }) => client.send(CmdCode.OtherHomeInfo, { playerId: id })));
  // The neighbours must include both unlocked and locked homes.
  expect(new Set(homes.map(({ unlockHome }) => unlockHome))).toEqual(new Set([true, false]));
  await expect(client.send(CmdCode.OtherHomeInfo, { playerId: player.id + 9999 })).rejects.toBeDefined();
});
