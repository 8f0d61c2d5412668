import { expect, it } from 'vitest';
import { publishedOffers } from '#features/trade/investment/world/projects';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, ChatType } from '#protocol/net';
import { DAY, MINUTE } from '#world/Clock';
import { chatLinesOf, MAX_CHAT_LINES } from '#world/kit/chat';
import { befriend } from '#world/kit/friends';
import { addGuildMember, guildsOnServer } from '#world/kit/guilds';
import { botsOf } from '#world/kit/people';
import { Client } from '#world/testing/Client';
import { startAtLevel } from '#world/testing/past';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const { World, System, Guild, Private } = ChatChannel;
const HOSTILE = '<img/src="http://x.test/a.png">&lt;#01#';

const write = (msg: string, more: object = {}) =>
  game.client.send(CmdCode.SendChat, { channel: World, type: ChatType.NormalMsg, msg, ...more });

it('sends a chat message unchanged to other players', async () => {
  const [other] = await Client.enter(game.world, 'b');
  const heard = other.next(CmdCode.ChatBc);
  await write(HOSTILE);
  const { chat } = await heard;
  expect(chat).toMatchObject({ msg: HOSTILE, type: ChatType.NormalMsg, data: '' });
  game.clock.advance(MINUTE);
  const lines = chatLinesOf(game.player, World);
  const own = lines.findIndex(({ msg }) => msg === HOSTILE);
  expect(lines.slice(own + 1).length).toBeGreaterThan(0);
  expect(new Set(lines.map(({ sendTime }) => sendTime)).size).toBe(lines.length);
});

it.each([
  ['a message of a type that only the game may use', '好', { type: ChatType.GameServerMsg }],
  ['a message to the system channel', '好', { channel: System }],
  ['a guild message from a player without a guild', '好', { channel: Guild }],
  ['an empty message', '  ', {}],
  ['a message that is too long', '好'.repeat(41), {}],
  ['a message with a blocked word', '找我代充', {}],
  ['a message with a blocked word beside an emoticon', '找我代充#12#', {}],
  ['a private message to another server', '好', { channel: Private, targetPlayerId: 1_127_001 }],
  ['a private message from a player to the same player', '好', { channel: Private, targetPlayerId: 100_001 }],
])('refuses to send %s', async (_, msg, more) => {
  await expect(write(msg, more)).rejects.toBeDefined();
});

it('refuses a second chat message within four seconds', async () => {
  await write('一');
  await expect(write('二')).rejects.toBeDefined();
  game.clock.advance(4000);
  await write('三');
});

it('limits the number of saved messages in a chat channel', () => {
  game.clock.advance(DAY);
  expect(chatLinesOf(game.player, World)).toHaveLength(MAX_CHAT_LINES);
});

it("doesn't count outdated investment invitations as unread", async () => {
  const { client, clock, player } = game;
  startAtLevel(player, 30);
  clock.advance(2 * DAY);
  addGuildMember(guildsOnServer(player)[0]!, player);
  publishedOffers(player).offers = [];
  const { chats, lastReadInfos } = await client.send(CmdCode.GetChat, { channel: Guild });
  expect([chats.length > 0, lastReadInfos[0]!.notReadCount]).toEqual([true, 0]);
});

it('counts the unread messages of a private chat', async () => {
  const [friend] = botsOf(game.player);
  befriend(game.player, friend!);
  await write('在吗', { channel: Private, targetPlayerId: friend!.id });
  game.clock.advance(MINUTE);
  const partners = async () => (await game.client.send(CmdCode.GetPrivateChatTab, {})).PrivateChatTabs;
  expect(await partners()).toMatchObject([{ playerId: friend!.id, notReadCount: 1, isReader: false }]);
  const { privateChatInfos } = await game.client.send(CmdCode.GetPrivateChatInfo, { targetPlayerId: friend!.id });
  expect(privateChatInfos.map(({ id }) => id)).toEqual([game.player.id, friend!.id]);
  await game.client.send(CmdCode.ReadPrivateChat, { targetPlayerIds: [friend!.id] });
  expect(await partners()).toMatchObject([{ notReadCount: 0, isReader: true }]);
  await game.client.send(CmdCode.ClearPrivateChat, { targetPlayerId: friend!.id });
  expect(await partners()).toEqual([]);
});

it("refuses blocked words in the player's name and signature", async () => {
  const { client } = game;
  await expect(client.send(CmdCode.PlayerRename, { newNickname: '官方小梅' })).rejects.toBeDefined();
  await expect(client.send(CmdCode.PlayerModifyDeclaration, { newDeclaration: '找我代充' })).rejects.toBeDefined();
});
