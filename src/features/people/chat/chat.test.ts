import { beforeEach, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { Markup } from '#engine/text/markup';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { NetRefusal } from '#framework/net/NetRefusal';
import { TimerManager } from '#framework/time/TimerManager';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { ChatChannel, ChatType, type CmdChatVO, CmdPlayerVO } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { setUpViews } from '#tests/driver/setUpViews';
import { ChatPrivateProxy } from './ChatPrivateProxy';
import { ChatProxy } from './ChatProxy';
import { fillTemplate, stammer, stripMarkup, truncateMessage } from './ChatRules';
import { ChatUtils } from './ChatUtils';
import { MsgUtil } from './MsgUtil';

const { World, System, Private, Horn, RollingAndSystem, Guild } = ChatChannel;
const [ME, FRIEND] = [7, 2];

it.each([
  ['{name=%s}和{name=%s}', ['a<b', '{a=b}'], 'a&#60;b和{a=b}'],
  ['{name=%s}和{name=%s}', ['甲'], '甲和'],
  ['{ level = 3 , name = %s }', ['乙'], '乙'],
  ['{guildId=%s}', ['77'], '{"77":"guildId"}'],
  ['{goodsId=%s}送到', ['1'], '送到'],
  ['', ['甲'], ''],
])('fills the message template "%s" with escaped values', (template, parameters, text) =>
  expect(fillTemplate(template, parameters)).toBe(text),
);

it('formats the values in a message template, except the first value and links', () =>
  expect(fillTemplate('{a=1}{guildId=2}{b=3}', [], (text) => `<b>${text}</b>`)).toBe('1{"2":"guildId"}<b>3</b>'));

it('removes tags from a message, but keeps special characters in names', () =>
  expect(stripMarkup(fillTemplate("{name=%s}来了，<a href='dataType'>看一看</a>", ['a<b>&#60;']))).toBe(
    'a<b>&#60;来了，看一看',
  ));

it('keeps emojis whole when it shortens a message or makes it stammer', () => {
  expect([truncateMessage('花🌸花', 5), truncateMessage('花🌸花', 6), truncateMessage('abc', 2)]).toEqual([
    '花',
    '花🌸',
    'ab',
  ]);
  expect(stammer('🌸b花')).toBe('🌸......🌸🌸......b花');
  expect([stammer('花'), stammer('')]).toEqual(['花', '']);
});

let server: FakeServer;
let time = 0;
const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
const line = (channel: ChatChannel, msg: string, more: MessageBody<CmdChatVO> = {}): MessageBody<CmdChatVO> => ({
  channel,
  type: ChatType.NormalMsg,
  msg,
  sendTime: ++time,
  sender: { playerId: FRIEND, playerName: 'a<b' },
  ...more,
});
const said = (channel: ChatChannel): string[] => ChatProxy.re.getChannelChats(channel).map(({ msg }) => msg);

await setUpViews();
beforeEach(() => {
  server = connectFakeServer();
  registerProxies([ChatProxy, ChatPrivateProxy]);
  GlobalData.player = new PlayerData(new CmdPlayerVO({ playerId: ME } as never));
  tips.mockClear();
});

it('keeps only the latest fifty messages of a chat channel', async () => {
  for (let i = 0; i < 51; i++) server.tell(CmdCode.ChatBc, { chat: line(World, `${i}`) });
  server.tell(CmdCode.ChatBc, {});
  await ChatProxy.re.sendGetChat(World);
  expect([said(World).length, said(World)[0], ChatProxy.re.getChannelNotReadCount(World)]).toEqual([50, '1', 51]);
  server.tell(CmdCode.ChatAllBc, { channel: World });
  expect([said(World), ChatProxy.re.getChannelNotReadCount(World)]).toEqual([[], 0]);
});

it('escapes messages written by players, but shows chat faces as pictures', () => {
  const html = MsgUtil.written('<img/src="x">&lt;#01##123#').source;
  expect(html).toMatch(/^&#60;img\/src=&#34;x&#34;&#62;&#38;lt;<clip [^>]*\/>#123#$/);
  server.tell(CmdCode.ChatBc, { chat: line(Guild, "<a href='dataType'>去</a>", { type: ChatType.GameServerMsg }) });
  expect(ChatUtils.parseMsg(ChatProxy.re.getChannelChats(Guild)[0]!).source).toBe("<a href='dataType'>去</a>");
  expect(ChatUtils.parseMsg(line(System, 'x') as CmdChatVO, Markup.ours('y')).source).toBe('y');
});

it('copies banner messages into the world and system channels', () => {
  server.tell(CmdCode.ChatBc, { chat: line(Horn, '<b>好</b>') });
  server.tell(CmdCode.ChatBc, { chat: line(RollingAndSystem, '1003', { data: 'a<b&{a=b}' }) });
  const [horn] = ChatProxy.re.getChannelChats(World);
  const [news] = ChatProxy.re.getChannelChats(System);
  expect([horn!.msg, horn!.sender!.playerName]).toEqual(['&#60;b&#62;好&#60;/b&#62;', 'a<b']);
  expect([news!.msg.startsWith('a&#60;b创立了商会「{a=b}」'), news!.sender]).toEqual([true, null]);
});

it('removes a private message that the server refuses', async () => {
  const { re } = ChatPrivateProxy;
  const send = (text: string) => ChatProxy.re.sendSendChat(Private, ChatType.NormalMsg, text, FRIEND);
  expect(await send('花'.repeat(41))).toBe(false);
  expect([tips.mock.calls, server.asked]).toEqual([[['太短或太长，最多80个字符，汉字算两个']], []]);
  expect(await send('好')).toBe(true);
  TimerManager.instance.syncTime(TimerUtils.serverTime + 5000);
  server.answer(CmdCode.SendChat, () => {
    throw new NetRefusal(1);
  });
  await expect(send('不好')).rejects.toBeInstanceOf(NetRefusal);
  expect(re.getChatInfos(FRIEND).map(({ msg }) => msg)).toEqual(['好']);
});

it('counts unread private messages, except in the open chat', () => {
  const { re } = ChatPrivateProxy;
  const lines = ['好', '好'].map((msg) => line(Private, msg));
  for (const chat of lines) server.tell(CmdCode.ChatBc, { chat });
  expect([re.getPrivateNotReadCount(), re.getPlayes().length]).toEqual([2, 1]);
  re.currentPlayer = FRIEND;
  server.tell(CmdCode.ChatBc, { chat: line(Private, '在') });
  expect([re.getPrivateNotReadCount(), re.getPrivateNotReadCountById(FRIEND)]).toEqual([0, 2]);
  expect(re.getPlayer(FRIEND)!.lastMsg).toBe('在');
  const { sendTime } = lines[1]!;
  server.tell(CmdCode.ChatRevokeBc, { channel: Private, senderId: FRIEND, targetId: ME, sendTime, msg: '好' });
  expect(re.getChatInfos(FRIEND).map(({ isRevoke }) => isRevoke)).toEqual([false, true, false]);
  re.clear();
  expect([re.currentPlayer, re.getPlayes()]).toEqual([-1, []]);
});
