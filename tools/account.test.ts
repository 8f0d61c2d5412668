import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, ChatType, CmdMemberType } from '#protocol/net';
import { MINUTE } from '#world/Clock';
import { addGuildMember, guildsOnServer, presidentOf, setMemberJob } from '#world/kit/guilds';
import { Client, post, signIn } from '#world/testing/Client';
import { startWorld, type World } from '#world/world';
import { run } from './account';

const folder = mkdtempSync(join(tmpdir(), 'world-'));
let world: World;
const open = async () => void (world = await startWorld({ port: 0, dataDir: folder }));
const printed = vi.spyOn(console, 'log').mockImplementation(() => {});

beforeAll(open);
afterAll(async () => {
  printed.mockRestore();
  await world.close();
  rmSync(folder, { recursive: true });
});

const logIn = (password: string) => post(world, 'bridge/user/login.do', { userName: 'mei', password, userType: 1 });
const checkToken = async (openId: string, token: string) =>
  (await post(world, 'login/check.do', { openId, userType: 1, token })).resultCode;

it('refuses to change accounts while the game server runs', async () => {
  await Client.enter(world, 'mei');
  await expect(run(['password', 'mei'], { folder })).rejects.toThrow('Stop it first');
});

it('replaces a password, and ends the logins that used the old one', async () => {
  const { token } = await logIn('petals');
  expect(await checkToken('mei', token)).toBe(1);
  await world.close();
  await run(['password', 'mei'], { folder });
  await open();
  const [, password = ''] = /New password: (\w+)/.exec(printed.mock.lastCall?.[0]) ?? [];
  expect(await logIn('petals')).toMatchObject({ code: -100 });
  expect(await logIn(password)).toMatchObject({ code: 0 });
  expect(await checkToken('mei', token)).toBe(0);
});

it("deletes an account with the player's texts, but keeps those of others", async () => {
  const [client, player] = await Client.enter(world, 'mei_lin');
  const [friend, other] = await Client.enter(world, 'lin');
  const write = (from: Client, msg: string, more = {}) =>
    from.send(CmdCode.SendChat, { channel: ChatChannel.World, type: ChatType.NormalMsg, msg, ...more });
  await client.send(CmdCode.PlayerModifyDeclaration, { newDeclaration: '梅林的座右铭' });
  await write(client, '梅林的公开话');
  await write(friend, '别人的公开话');
  world.clock.advance(MINUTE);
  await write(friend, '写给梅林的私信', { channel: ChatChannel.Private, targetPlayerId: player.id });
  const { nickname } = player.record;
  const { openId, token } = await signIn(world, 'mei_lin');
  await world.close();
  const saved = () => readFileSync(join(folder, 'world.json'), 'utf8');
  const found = () =>
    ['"mei_lin"', '1_mei_lin', nickname, '梅林的座右铭', '梅林的公开话', '写给梅林的私信', '别人的公开话'].filter(
      (text) => saved().includes(text),
    );
  expect(found()).toHaveLength(7);
  await run(['delete', 'mei_lin'], { folder });
  expect(found()).toEqual(['别人的公开话']);
  await open();
  expect((await Client.login(world, 'lin', { isNew: false })).player).toMatchObject({ playerId: other.id });
  expect(await checkToken(openId, token)).toBe(0);
  // The name is free again, and leads to a new role.
  await Client.enter(world, 'mei_lin');
});

it('makes another player president when the account of a president is deleted', async () => {
  const [, president] = await Client.enter(world, 'hua');
  const [, member] = await Client.enter(world, 'bai');
  const guild = guildsOnServer(president)[0]!;
  setMemberJob(guild, presidentOf(world, guild), CmdMemberType.VICE_PRESIDENT);
  for (const player of [president, member]) addGuildMember(guild, player);
  setMemberJob(guild, president, CmdMemberType.PRESIDENT);
  await world.close();
  await run(['delete', 'hua'], { folder });
  await open();
  const heir = presidentOf(world, guildsOnServer(world.players.get(member.id)!)[0]!);
  expect(heir.id).toBe(member.id);
});
