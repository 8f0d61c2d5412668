import { expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { HtmlBox } from '#engine/ui/HtmlBox';
import { eGuildLog } from '#features/guilds/guild/GuildRules';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import type { MainCityView } from '#features/town/mainCity/view/MainCityView';
import { eCHAT_TAB, eGameServerMsgRefId } from '#framework/enums/chat';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { announce, createTemplateMessage, sendChat } from '#world/kit/chat';
import { privateChatTabs, privateChatWith, sendPrivateChat } from '#world/kit/conversations';
import { befriend } from '#world/kit/friends';
import { addGuildMember, guildsOnServer, isGuildFull, presidentOf, removeGuildMember } from '#world/kit/guilds';
import { competitorsOnServer } from '#world/kit/people';
import { setStartLevel } from '#world/testing/past';
import { ChatPrivateProxy } from './ChatPrivateProxy';
import { ChatProxy } from './ChatProxy';
import { GameServerMsgRefMgr } from './ChatRefs';
import { eNews } from './ChatRules';
import { onLink } from './links';
import { createCmdChat } from './records';
import { sampleMessages } from './samples';
import type { ChatContainerCommon } from './view/ChatContainerCommon';
import type { ChatDialogView } from './view/ChatDialogView';
import { ChatItemInvestment } from './view/item/ChatItemInvestment';
import { ChatItemPrivate } from './view/item/ChatItemPrivate';

const { World } = ChatChannel;
const { guildFeastOpen } = eGameServerMsgRefId;
const { world, player } = await startTestGame((world) => setStartLevel(world, 15));
const [friend, stranger] = competitorsOnServer(world, player.record.serverId).filter(({ isNeighbour }) => isNeighbour);
const chatUI = () => (ViewMgr.it.getMediator('ChatDialogView') as unknown as ChatDialogView).ui;
/** Speech bubble of the last message. Undefined if the player or the game wrote the message. */
const bubbleOf = ({ cells }: ChatContainerCommon): ChatItemPrivate | undefined =>
  cells.at(-1)?.children.find((kind): kind is ChatItemPrivate => kind.visible && kind instanceof ChatItemPrivate);
function invitation(): ChatItemInvestment {
  const data = JSON.stringify({ type: eGameServerMsgRefId.jianBao, investmentRefId: 3, order: 'PURPLE', level: 5 });
  const card = new ChatItemInvestment();
  card.show(createCmdChat({ channel: World, data }, { playerId: friend!.id }));
  return card;
}
const waitForMessage = (html: string): Promise<void> =>
  driver.until(() => bubbleOf(chatUI().viewPrivate.container)?.html.html.source === html);

it('scrolls through fifty chat messages without overlaps', async () => {
  for (const chat of sampleMessages(World)) ChatProxy.re.setChannelChat(chat);
  await driver.open('ChatDialogView');
  await driver.advance(500);
  const { listChat, listTab } = chatUI();
  // The cross-server tab is missing, because the player's level is too low for it.
  expect(listTab.array).not.toContain(eCHAT_TAB.KF);
  expect([listChat.length, listChat.isScrollBottom]).toEqual([50, true]);
  const measured = vi.spyOn(HtmlBox.prototype, 'contentWidth', 'get');
  for (let i = 0; i < 50; i++) {
    listChat.scrollTo(i);
    await driver.advance(60);
    const { cells } = listChat;
    for (const [at, cell] of cells.entries()) {
      const shown = cell.children.find(({ visible }) => visible) as Node & { imgBubble?: Node };
      const bottom = shown.imgBubble ? shown.imgBubble.parent!.y + shown.imgBubble.height : shown.height;
      expect(bottom).toBeLessThanOrEqual(cell.height);
      if (at > 0) expect(cells[at - 1]!.y + cells[at - 1]!.height).toBeLessThanOrEqual(cell.y);
    }
  }
  expect(measured).not.toHaveBeenCalled();
  const covers = vi.spyOn(gameHooks, 'showBusy');
  sendChat(player, World, { msg: '一句新话' });
  await driver.until(() => measured.mock.calls.length > 0);
  await driver.advance(600);
  expect(measured).toHaveBeenCalledTimes(1);
  measured.mockRestore();
  // New messages must not block the screen with the busy overlay.
  expect(covers).not.toHaveBeenCalled();
});

it('shows the number of unread private messages until the player reads them', async () => {
  befriend(player, friend!);
  await driver.closeView('ChatDialogView');
  const inGuild = ChatProxy.re.getChannelNotReadCount(ChatChannel.Guild);
  for (const msg of ['在吗', '<b>在吗</b>']) sendPrivateChat(friend!, player, msg);
  await waitForText('boxChatPreview/RedPointIcon', `${2 + inGuild}`);
  await driver.tap('boxChatPreview');
  await driver.until(() => driver.views().includes('ChatDialogView'));
  await waitForText(`ChatViewItem${eCHAT_TAB.PRIVATE}/RedPointIcon`, '2');
  await driver.tap(`ChatViewItem${eCHAT_TAB.PRIVATE}`);
  await waitForText('listChaPrivate/0/RedPointIcon', '2');
  expect(await driver.text('listChaPrivate/0')).toContain(friend!.record.nickname);
  await driver.tap('listChaPrivate/0');
  await waitForMessage('&#60;b&#62;在吗&#60;/b&#62;');
  sendPrivateChat(friend!, player, '还在吗');
  await waitForMessage('还在吗');
  await driver.tap('imgReturn');
  await driver.until(() => privateChatTabs(player).every(({ notReadCount }) => notReadCount === 0));
  await driver.settle();
  const { listTab } = chatUI();
  const { boxChatPreview } = (ViewMgr.it.getMediator('MainCityView') as MainCityView).ui;
  const counts = [boxChatPreview.boxNum, listTab.cells.at(-1)!.boxNum].map(RPMgr.isShowByNode);
  expect(counts).toEqual([inGuild > 0, false]);
});

it('sends no second private message within five seconds', async () => {
  const tips = vi.spyOn(gameHooks, 'showTips');
  await driver.tap('listChaPrivate/0');
  await driver.settle();
  await driver.tap('btnFace');
  await driver.settle();
  await driver.tap('listFace/1');
  await driver.type('input', `${chatUI().input.text}来了`);
  await driver.tap('btnSend');
  await driver.until(() => chatUI().input.text === '');
  expect(privateChatWith(player, friend!).at(-1)!.msg).toBe('#02#来了');
  await driver.type('input', '再来');
  await driver.tap('btnSend');
  expect(tips).toHaveBeenLastCalledWith(Language.p292);
  expect(privateChatWith(player, stranger!)).toEqual([]);
  await driver.type('input', '花'.repeat(41));
  await driver.tap('btnSend');
  expect(tips).toHaveBeenLastCalledWith(expect.stringContaining('80'));
  expect(chatUI().input.text).toHaveLength(41);
  await driver.type('input', '再来');
  tips.mockRestore();
  await driver.advance(5000);
  const sent = vi.spyOn(ChatProxy.re, 'sendSendChat');
  // If the server refuses a message, the player can send the next one immediately.
  sent.mockRejectedValueOnce(new NetRefusal(1));
  await driver.tap('btnSend');
  await driver.settle();
  // Simulate a player who types more text while the message is being sent.
  sent.mockImplementationOnce(async () => {
    chatUI().input.text = '还有';
    return true;
  });
  await driver.tap('btnSend');
  await driver.settle();
  expect(chatUI().input.text).toBe('还有');
});

it("opens a private chat from a player's profile", async () => {
  befriend(player, stranger!);
  const asked = vi.spyOn(ChatPrivateProxy.re, 'sendGetPrivateChatInfo');
  FriendUtil.showPlayerDetail(stranger!.id);
  await driver.sees('OtherPlayerDescDialog');
  await driver.settle();
  await driver.tap('btnChat');
  await driver.settle();
  expect([driver.views().at(-1), asked.mock.calls]).toEqual(['ChatDialogView', [[stranger!.id]]]);
  expect(await driver.text('labWhoPlayerName')).toContain(stranger!.record.nickname);
  // The input is empty, because the draft belongs to the chat with another player.
  expect(chatUI().input.text).toBe('');
  const { viewEmpty } = chatUI().viewPrivate;
  expect([viewEmpty.visible, viewEmpty.content.text]).toEqual([true, Language.noTalk]);
  await driver.tap('imgReturn');
  await driver.settle();
  expect(chatUI().viewPrivate.isTalking).toBe(false);
});

it('deletes a private chat without opening it', async () => {
  const { viewPrivate } = chatUI();
  const partners = () => viewPrivate.listChaPrivate.array;
  const place = (): number => partners().findIndex(({ playerId }) => playerId === friend!.id);
  await driver.tap(`listChaPrivate/${place()}`);
  // The input shows the draft that the player left in this chat.
  expect(chatUI().input.text).toBe('还有');
  sendPrivateChat(friend!, player, '明天见');
  await driver.settle();
  await driver.tap('imgReturn');
  await driver.until(() => partners()[place()]?.lastMsg === '明天见');
  await driver.tap(`listChaPrivate/${place()}/btnEliminate`);
  await driver.tap('btnConfirm');
  await driver.until(() => place() < 0);
  expect(viewPrivate.isTalking).toBe(false);
});

it('adds announcements to the open system tab', async () => {
  await driver.tap(`ChatViewItem${eCHAT_TAB.SYSTEM}`);
  const before = chatUI().listChat.length;
  announce(friend!, eNews.rarePartner, ['a<b']);
  await driver.until(() => chatUI().listChat.length > before);
});

it('shows an investment invitation whose quality is a name instead of a number', () =>
  expect(invitation().imgQuality.skin).toBe('ui/investment/iconbg_yz_03.png'));

it('opens a view or shows a tip for every kind of chat link', async () => {
  const answers = [
    vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {}),
    vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {}),
    vi.spyOn(ViewMgr.it, 'push').mockImplementation(() => {}),
  ];
  const { suitPreview } = eGameServerMsgRefId;
  const kinds = GameServerMsgRefMgr.it.getRefs().filter(({ msg }) => msg.includes('dataType'));
  const isSilent = (type: number, sender: Parameters<typeof createCmdChat>[1]): boolean => {
    const data = JSON.stringify({ type, guildId: 0, clothingRefIds: [], suitRefId: type - suitPreview });
    for (const answer of answers) answer.mockClear();
    onLink('dataType', createCmdChat({ channel: World, data }, sender));
    return answers.every(({ mock }) => mock.calls.length === 0);
  };
  const senders = [{ playerId: friend!.id, playerName: 'a<b' }, null];
  const silent = kinds.filter(({ refId }) => senders.some((sender) => isSilent(refId, sender)));
  expect(silent.map(({ refId }) => refId)).toEqual([]);
  expect(kinds.length).toBeGreaterThan(15);
  for (const answer of answers) answer.mockRestore();
});

it('shows a thrown egg beside the chat messages of the target', async () => {
  sendChat(friend!, World, { msg: '早' });
  await driver.tap(`ChatViewItem${eCHAT_TAB.WORLD}`);
  await driver.settle();
  await driver.tap(`listChat/${chatUI().listChat.length - 1}/btnOperation`);
  await driver.sees('ChatInteractDialog');
  await driver.settle();
  await driver.tap('list/2');
  await driver.until(() => GlobalData.player.getPrankCount(3) === 2);
  await driver.settle();
  expect(driver.views().at(-1)).toBe('ChatDialogView');
  const { playerHead, imgLabBg } = bubbleOf(chatUI().listChat)!;
  expect([playerHead.imgFrame.skin, imgLabBg.skin]).toEqual(['icon/prank/egg.png', 'icon/prank/eggBubble.png']);
  expect(invitation().playerHead.imgFrame.skin).toBe('icon/prank/egg.png');
  player.tell(CmdCode.HourRefreshBc, { hour: 0 });
  await driver.until(() => GlobalData.player.getPrankCount(3) === 3);
});

it('resets the unread count of the guild chat when the player changes guilds', async () => {
  const [first, second] = guildsOnServer(player).filter((guild) => !isGuildFull(guild));
  const MANY = 12;
  for (const guild of [first!, second!])
    for (let i = 0; i < MANY; i++)
      sendChat(presidentOf(world, guild), ChatChannel.Guild, createTemplateMessage(guildFeastOpen));
  const waiting = (): number => ChatProxy.re.getChannelNotReadCount(ChatChannel.Guild);
  const { boxUnreadChat } = chatUI();
  addGuildMember(first!, player);
  await driver.until(() => waiting() === MANY);
  await driver.closeView('GuildMainView');
  await driver.tap(`ChatViewItem${eCHAT_TAB.GUILD}`);
  await driver.until(() => boxUnreadChat.visible && waiting() === 0);
  removeGuildMember(first!, player, eGuildLog.expelled);
  await driver.until(() => !boxUnreadChat.visible);
  addGuildMember(second!, player);
  await driver.until(() => boxUnreadChat.visible && waiting() === 0);
});
