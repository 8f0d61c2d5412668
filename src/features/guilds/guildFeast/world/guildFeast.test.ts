import { expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdGuildFeastEnterOrLeaveBC, CmdGuildFeastStatus, TaskState } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { addGuildMember, guildOf, guildsOnServer, memberCountOf, removeGuildMember } from '#world/kit/guilds';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { savedFeastOf } from './guildFeastLife';

const { Guild_Feast_Apply, Guild_Feast_Vote, Guild_Feast_Task, Guild_Feast_Open } = CmdGuildFeastStatus;
const [DIAMONDS, TEA, CHEST] = [100002, 200305, 200302];
const DISHES = [200305, 200308, 200309, 200306];
/** New player for each test. The time is noon on a Monday, when enrolment for the feast is open. */
const game = setUpPlayer();

const info = () => game.client.send(CmdCode.GuildFeastInfo, {});
const refused = (asked: Promise<unknown>) => expect(asked).rejects.toBeDefined();

/** Adds the player to the largest guild that isn't full. */
function joinGuild(): void {
  const guilds = guildsOnServer(game.player).filter((guild) => memberCountOf(guild) < 20);
  addGuildMember(guilds.sort((a, b) => memberCountOf(b) - memberCountOf(a))[0]!, game.player);
}

it('lets players enrol, vote, donate and celebrate in the stages of the guild feast', async () => {
  const { client, clock, player } = game;
  await refused(info());
  joinGuild();
  player.record.items[DIAMONDS] = 100;
  for (const id of DISHES) player.record.items[id] = 30;

  expect((await info()).feast).toMatchObject({ status: Guild_Feast_Apply, setOpen: false });
  expect((await client.send(CmdCode.GuildFeastApply, {})).voteInfo).toMatchObject({ playerId: player.id, num: 0 });
  await refused(client.send(CmdCode.GuildFeastApply, {}));
  await refused(client.send(CmdCode.GuildFeatsVote, { playerId: player.id }));

  clock.leap(13 * HOUR);
  const { feast } = await info();
  expect([feast!.status, feast!.voteInfos.length]).toEqual([Guild_Feast_Vote, 4]);
  const other = feast!.voteInfos.find(({ playerId }) => playerId !== player.id)!.playerId;
  const vote = (playerId: number) => client.send(CmdCode.GuildFeatsVote, { playerId });
  expect(await vote(other)).toMatchObject({ voteInfo: { num: 1 }, playerInfo: { voteTimes: 1 } });
  await refused(vote(other));
  await vote(player.id);
  await refused(vote(feast!.voteInfos.find(({ playerId }) => playerId !== player.id && playerId !== other)!.playerId));

  clock.leap(4 * DAY);
  const raising = (await info()).feast!;
  expect([raising.status, raising.thisCmdGuildFeastPlayerVO !== null]).toEqual([Guild_Feast_Task, true]);
  for (const itemRefId of DISHES) {
    const donate = (count: number) => client.send(CmdCode.GuildFeastDonate, { itemRefId, count });
    for (const count of [0, -1, 31]) await refused(donate(count));
    expect((await donate(20)).task).toMatchObject({ state: TaskState.Achieved });
  }
  const thanks = await client.send(CmdCode.GuildFeastDonateCount, { refId: 4 });
  expect(thanks.playerInfo).toMatchObject({ donateCount: 80, rewardDonate: [4] });
  await refused(client.send(CmdCode.GuildFeastDonateCount, { refId: 4 }));

  // Sunday, 18:59: one minute before the default opening time.
  clock.leap(DAY + 17 * HOUR + 59 * MINUTE);
  await refused(client.send(CmdCode.GuildFeastEnter, {}));
  clock.advance(MINUTE);
  expect((await info()).feast).toMatchObject({ status: Guild_Feast_Open, setOpen: true, openTime: clock.now() });
  await client.send(CmdCode.GuildFeastEnter, {});
  await refused(client.send(CmdCode.GuildFeastEnjoyCuisine, { refId: 1 }));
  clock.advance(7 * MINUTE);
  expect((await info()).feast!.attendPlayers).toHaveLength(memberCountOf(guildOf(player)!));
  const chests = player.record.items[CHEST] ?? 0;
  await client.send(CmdCode.GuildFeastEnjoyCuisine, { refId: 4 });
  await refused(client.send(CmdCode.GuildFeastEnjoyCuisine, { refId: 4 }));
  expect(player.record.items[CHEST]).toBe(chests + 1);
  expect((await client.send(CmdCode.GuildFeastBaseReward, {})).baseRewardInfo).toMatchObject({ baseRewardCount: 3 });
  await refused(client.send(CmdCode.GuildFeastBaseReward, {}));

  const heard = client.next(CmdCode.GuildFeastFireworkBc);
  await client.send(CmdCode.GuildFeastFirework, { count: 3 });
  expect(await heard).toMatchObject({ count: 3, player: { playerId: player.id } });
  expect(player.record.items[DIAMONDS]).toBe(100 + 30 - 30);
  // After leaving the guild, the player is no longer a guest of the feast, even after joining a guild again.
  const left = guildOf(player)!;
  removeGuildMember(left, player);
  expect(savedFeastOf(left).guests).toEqual([]);
  joinGuild();
  await refused(client.send(CmdCode.GuildFeastFirework, { count: 1 }));
});

it('lets only the host set the opening time of the guild feast', async () => {
  const { client, clock, player, world } = game;
  player.record.vipLevel = 1;
  player.record.items[DIAMONDS] = 500;
  await client.send(CmdCode.GuildCreate, { badgeRefId: 1, name: '春风会', declaration: '来吧', autoApply: true });
  const sunday = clock.now() - 12 * HOUR + 6 * DAY;
  const open = (openTime: number) => client.send(CmdCode.GuildFeastSetOpenTime, { openTime });
  await refused(open(sunday + 12 * HOUR));
  clock.leap(3 * DAY);
  expect((await info()).feast).toMatchObject({ thisCmdGuildFeastPlayerVO: { playerId: player.id } });
  const [friend, member] = await Client.enter(world, 'b');
  addGuildMember(guildOf(player)!, member);
  await refused(friend.send(CmdCode.GuildFeastSetOpenTime, { openTime: sunday + 12 * HOUR }));
  const heard = friend.next(CmdCode.GuildFeastSetTimeBc);
  for (const time of [sunday - HOUR, sunday + 12 * HOUR + 1, sunday + 24 * HOUR]) await refused(open(time));
  await open(sunday + 12 * HOUR);
  expect(await heard).toMatchObject({ setOpen: true });
  clock.leap(3 * DAY + 2 * HOUR);
  const { email } = await client.send(CmdCode.EmailList, {});
  expect(email.filter(({ title }) => title === '宴席圆满')).toHaveLength(1);
});

it('mails unclaimed rewards for donations even if the player has left the guild', async () => {
  const { client, clock, player, world } = game;
  joinGuild();
  clock.leap(5 * DAY);
  player.record.items[TEA] = 15;
  await client.send(CmdCode.GuildFeastDonate, { itemRefId: TEA, count: 15 });
  await client.send(CmdCode.GuildFeastDonateCount, { refId: 1 });
  removeGuildMember(guildOf(player)!, player);
  clock.leap(2 * DAY);
  player.connection!.leave();
  const again = await Client.login(world, 'a', { isNew: false });
  const { email } = await again.send(CmdCode.EmailList, {});
  expect(email.find(({ title }) => title === '商会宴席')?.attachment).toBe('1_100050_50,1_200002_5');
});

it('keeps the number of used votes when the player joins another guild', async () => {
  joinGuild();
  game.clock.leap(13 * HOUR);
  const { feast } = await info();
  await game.client.send(CmdCode.GuildFeatsVote, { playerId: feast!.voteInfos[0]!.playerId });
  removeGuildMember(guildOf(game.player)!, game.player);
  joinGuild();
  expect((await info()).playerInfo).toMatchObject({ voteTimes: 1 });
  game.clock.leap(7 * DAY);
  expect(await info()).toMatchObject({ playerInfo: { voteTimes: 0 }, feast: { status: Guild_Feast_Vote } });
  expect(game.player.record.items[TEA] ?? 0).toBe(0);
});

it("keeps counting the player's time at the feast after a reconnect", async () => {
  const { client, clock, player, world } = game;
  joinGuild();
  clock.leap(6 * DAY + 7 * HOUR);
  const enter = async (who: Client) => (await who.send(CmdCode.GuildFeastEnter, {})).baseRewardInfo!.totalOnlineTime;
  await enter(client);
  clock.advance(MINUTE);
  const line = player.connection!;
  line.leave(MINUTE);
  line.resume(player);
  clock.advance(3 * MINUTE);
  await client.send(CmdCode.GuildFeastLeave, {});
  expect(await enter(client)).toBe(4 * 60);
  clock.advance(MINUTE);
  line.leave();
  clock.advance(MINUTE);
  expect(await enter(await Client.login(world, 'a', { isNew: false }))).toBe(5 * 60);
});

it('rewards players for fireworks only while they are at the feast', async () => {
  const { client, clock, player, world } = game;
  joinGuild();
  const [other, friend] = await Client.enter(world, 'b');
  addGuildMember(guildOf(player)!, friend);
  clock.leap(6 * DAY + 7 * HOUR);
  player.record.items[DIAMONDS] = 100;
  for (const one of [client, other]) await one.send(CmdCode.GuildFeastEnter, {});
  const isListed = async () => (await info()).feast!.attendPlayers.some(({ playerId }) => playerId === friend.id);
  const isRewarded = async (): Promise<boolean> => {
    const before = JSON.stringify(friend.record.items);
    await client.send(CmdCode.GuildFeastFirework, { count: 1 });
    return JSON.stringify(friend.record.items) !== before;
  };
  expect([await isListed(), await isRewarded()]).toEqual([true, true]);
  friend.connection!.leave();
  expect([await isListed(), await isRewarded()]).toEqual([false, false]);
  // After the next login, the player has to enter the feast again.
  const again = await Client.login(world, 'b', { isNew: false });
  expect([await isListed(), await isRewarded()]).toEqual([false, false]);
  await again.send(CmdCode.GuildFeastEnter, {});
  expect([await isListed(), await isRewarded()]).toEqual([true, true]);
});

it('notifies the members within a minute when a guest of the feast goes offline or comes back', async () => {
  const { client, clock, player, world } = game;
  joinGuild();
  const [other, friend] = await Client.enter(world, 'b');
  addGuildMember(guildOf(player)!, friend);
  clock.leap(6 * DAY + 7 * HOUR);
  const heard: boolean[] = [];
  vi.spyOn(player, 'tell').mockImplementation((code, body) => {
    const news = body as MessageBody<CmdGuildFeastEnterOrLeaveBC>;
    if (code === CmdCode.GuildFeastEnterOrLeaveBc && news.player?.playerId === friend.id) heard.push(news.enter!);
  });
  for (const one of [client, other]) await one.send(CmdCode.GuildFeastEnter, {});
  const connection = friend.connection!;
  connection.leave(2 * MINUTE);
  clock.advance(MINUTE);
  expect(heard).toEqual([true]);
  clock.advance(2 * MINUTE);
  expect(heard).toEqual([true, false]);
  connection.resume(friend);
  clock.advance(MINUTE);
  expect(heard).toEqual([true, false, true]);
  connection.leave();
  clock.advance(MINUTE);
  expect(heard).toEqual([true, false, true, false]);
});
