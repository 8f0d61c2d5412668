import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType, TaskState } from '#protocol/net';
import { DAY, HOUR } from '#world/Clock';
import {
  addGuildMember,
  type Guild,
  guildsOnServer,
  membersOf,
  presidentOf,
  removeGuildMember,
  setMemberJob,
} from '#world/kit/guilds';
import { recordAction } from '#world/kit/recordAction';
import type { Player } from '#world/Player';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const DIAMONDS = 100002;
const game = setUpPlayer();

/**
 * Makes the player president of a guild. `day` is the day in the activity calendar, which decides what activities are
 * running.
 */
function leadGuild(day: number): Guild {
  game.world.store.data.openTime -= (day - 1) * DAY;
  const guild = guildsOnServer(game.player).find(({ members }) => Object.keys(members).length > 8)!;
  addGuildMember(guild, game.player);
  setMemberJob(guild, presidentOf(game.world, guild), CmdMemberType.MEMBER);
  setMemberJob(guild, game.player, CmdMemberType.PRESIDENT);
  return guild;
}

async function addSecondPlayer(guild: Guild) {
  const [client, player] = await Client.enter(game.world, 'b');
  addGuildMember(guild, player);
  return { client, player };
}

it('gives president and members different rewards for a shared guild task', async () => {
  const guild = leadGuild(4);
  const { client: other, player: member } = await addSecondPlayer(guild);
  const info = { activityId: '' };
  const first = async (client: Client) => (await client.send(CmdCode.DyGuildMassTaskInfo, info)).taskInfos[0]!;
  expect(await first(game.client)).toMatchObject({ state: TaskState.Accepted });
  await expect(game.client.send(CmdCode.DyGuildMassTaskReward, { ...info, refId: 1 })).rejects.toBeDefined();
  recordAction(game.player, 'bargain', 30);
  recordAction(member, 'bargain', 30);
  expect([(await first(game.client)).state, (await first(other)).state]).toEqual([2, 2]);
  const claim = async (client: Client, { record }: Player) => {
    const before = record.items[DIAMONDS] ?? 0;
    await client.send(CmdCode.DyGuildMassTaskReward, { ...info, refId: 1 });
    return record.items[DIAMONDS]! - before;
  };
  expect([await claim(game.client, game.player), await claim(other, member)]).toEqual([50, 20]);
  await expect(claim(other, member)).rejects.toBeDefined();
  const { info: counts } = await game.client.send(CmdCode.DyGuildMassTaskInfo, info);
  expect([counts!.presidentCount, counts!.memberCount]).toMatchObject([[{ count: 1 }], [{ count: 1 }]]);
});

it.each(['a member', 'the president'])(
  'mails unclaimed guild task rewards only once when %s has left the guild',
  async (leaver) => {
    const guild = leadGuild(4);
    const { client: other, player: member } = await addSecondPlayer(guild);
    recordAction(game.player, 'cityGift', 100);
    removeGuildMember(guild, leaver === 'a member' ? member : game.player);
    game.world.clock.leap(20 * DAY);
    const letters = async (client: Client) => {
      await client.send(CmdCode.GetDynamicActivityInfo, {});
      const { email } = await client.send(CmdCode.EmailList, {});
      return email.filter(({ title }) => title === '商会任务').map(({ attachment }) => attachment);
    };
    expect(await letters(game.client)).toEqual([expect.stringContaining('1_200012_1,1_200118_2')]);
    expect(await letters(game.client)).toHaveLength(1);
    expect(await letters(other)).toEqual([expect.stringContaining('1_200011_2,1_200118_1')]);
  },
);

it("adds the guild's prefix to members' names during the guild name activity", async () => {
  const guild = leadGuild(11);
  const { client: other, player: member } = await addSecondPlayer(guild);
  const affix = (client: Client, text: string) =>
    client.send(CmdCode.DyGuildNameChangeAffix, { activityId: '', affix: text });
  const rename = (client: Client, playerName: string) =>
    client.send(CmdCode.DyGuildNameChangePlayerName, { activityId: '', playerName });
  await expect(rename(other, '小满')).rejects.toBeDefined();
  await expect(affix(other, '花信')).rejects.toBeDefined();
  for (const text of ['', '<b>', '太长的冠名']) await expect(affix(game.client, text), text).rejects.toBeDefined();
  await affix(game.client, '花信');
  await expect(affix(game.client, '春风')).rejects.toBeDefined();
  expect((await rename(other, '一一')).newPlayerName).toBe('花信一一');
  await expect(rename(game.client, '一一')).rejects.toBeDefined();
  expect(member.record.nickname).toBe('花信一一');
  const neighbour = membersOf(game.world, guild).find(({ isNeighbour }) => isNeighbour)!;
  const before = neighbour.record.nickname;
  game.clock.advance(6 * HOUR);
  expect(neighbour.record.nickname).toBe(`花信${before}`);
  const leaver = membersOf(game.world, guild).findLast(
    (one) => one.isNeighbour && one.record.nickname.startsWith('花信'),
  )!;
  expect(leaver).not.toBe(neighbour);
  removeGuildMember(guild, leaver);
  expect(leaver.record.nickname).not.toContain('花信');
  // The activity's next round removes the guild's prefix from the names of bots, but not from those of players.
  game.world.clock.leap(14 * DAY);
  const { guildInfo } = await game.client.send(CmdCode.DyGuildNameInfo, { activityId: '' });
  expect([guildInfo!.affix, neighbour.record.nickname, member.record.nickname]).toEqual(['', before, '花信一一']);
});
