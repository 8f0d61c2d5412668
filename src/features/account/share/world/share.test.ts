import { expect, it } from 'vitest';
import { GmEnum } from '#framework/enums/GmEnum';
import { CmdCode } from '#protocol/codes';
import { CmdShareType, TaskState } from '#protocol/net';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const refused = (request: Promise<unknown>) => expect(request).rejects.toBeDefined();

const join = async (name: string): Promise<Client> => (await Client.enter(game.world, name))[0];

it('binds a new player to an inviter by code, but only once', async () => {
  const { client } = game;
  const friend = await join('b');
  const { InvitationCode } = await client.send(CmdCode.ShareInfo, {});
  const { playerId: targetId } = await friend.send(CmdCode.ShareInvitationCode, {
    InvitationCode: InvitationCode.toLowerCase(),
  });
  const binding = { targetId, shareInfo: '' };
  await refused(client.send(CmdCode.ShareInvitationBinding, binding));
  await refused(friend.send(CmdCode.ShareInvitationCode, { InvitationCode: 'AAAA' }));

  const told = client.next(CmdCode.ShareUpdateBc);
  const { reward } = await friend.send(CmdCode.ShareInvitationBinding, binding);
  expect(reward.length).toBeGreaterThan(0);
  const { infos, tasks, dailyInviteCount } = await told;
  const ready = tasks.find(({ state }) => state === TaskState.Achieved)!;
  expect([infos.length, dailyInviteCount, (await friend.send(CmdCode.ShareInfo, {})).inviter?.playerId]).toEqual([
    1,
    1,
    targetId,
  ]);
  const before = ownedCount(game.player, DIAMONDS);
  await client.send(CmdCode.ShareTaskReward, { taskRefId: ready.refId });
  expect(ownedCount(game.player, DIAMONDS)).toBeGreaterThan(before);
  await refused(client.send(CmdCode.ShareTaskReward, { taskRefId: ready.refId }));
  await refused(friend.send(CmdCode.ShareInvitationBinding, binding));

  const veteran = await join('c');
  [...game.world.players.values()].at(-1)!.record.level = 15;
  await refused(veteran.send(CmdCode.ShareInvitationBinding, binding));
});

it('binds a new player who opens an invitation link to the inviter', async () => {
  const { client, player, world } = game;
  const friend = await Client.login(world, 'b');
  const shareInfo = JSON.stringify({ playerId: player.id });
  await friend.send(CmdCode.PlayerReg, { clientVO: friend.clientVO, gender: 1, shareInfo });
  expect((await friend.send(CmdCode.ShareInfo)).inviter?.playerId).toBe(player.id);
  expect((await client.send(CmdCode.ShareInfo)).dailyInviteCount).toBe(1);
});

it('limits the rewarded shares of the game per day, with a cooldown between them', async () => {
  const { client, clock } = game;
  const share = () => client.send(CmdCode.Share, { type: CmdShareType.DailyShare });
  for (let count = 1; count <= 3; count++) {
    expect((await share()).info?.count).toBe(count);
    await refused(share());
    clock.advance(1_800_000);
  }
  await refused(share());
  clock.advance(86_400_000);
  expect((await share()).info?.count).toBe(1);
});

it('pays each reward for actions in the mini-game host only once', async () => {
  const { client } = game;
  await client.send(CmdCode.WxReward, { rewardId: 4 });
  await refused(client.send(CmdCode.WxReward, { rewardId: 4 }));
  expect((await client.send(CmdCode.WxRewardInfo, {})).rewardId).toEqual([4]);
});

it('runs all tester commands, but only for game masters', async () => {
  const { client, world } = game;
  const run = (template: string): Promise<unknown> => {
    const [command = '', ...arg] = template.split(',');
    return client.send(CmdCode.GmCommand, { command, arg });
  };
  await refused(run(GmEnum.gm[1][0]));
  Object.assign(world.options, { gm: true });
  for (const template of GmEnum.gm[1]) await run(template);
  await refused(run('toString,1'));

  const stranger = await Client.login(world, 'd', { headers: { 'x-forwarded-host': 'play.example.com' } });
  await stranger.register();
  await refused(stranger.send(CmdCode.GmCommand, { command: 'additem', arg: ['100001', '1'] }));
});
