import { afterEach, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import { RedPacketProxy } from '#features/people/redpacket/RedPacketProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCHAT_TAB } from '#framework/enums/chat';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, ChatType, CmdPlayerVO } from '#protocol/net';
import { connectFakeServer } from '#tests/driver/connectFakeServer';
import { setUpViews } from '#tests/driver/setUpViews';
import { ChatOtherPanelUI } from '#ui/chat/ChatOtherPanel';
import { ChatPreviewViewUI } from '#ui/chat/ChatPreviewView';
import { ChatPrivateProxy } from './ChatPrivateProxy';
import { ChatProxy } from './ChatProxy';
import { ChatOtherPanelScript } from './view/script/ChatOtherPanelScript';
import { ChatPreviewScript } from './view/script/ChatPreviewScript';

const { Guild, Private, System, World } = ChatChannel;
const frames = (count = 4): void => {
  for (let i = 0; i < count; i++) clock.step(16);
};

await setUpViews();
const server = connectFakeServer();
registerProxies([ChatProxy, ChatPrivateProxy, RedPacketProxy]);
GlobalData.player = new PlayerData(new CmdPlayerVO({ playerId: 7 } as never));
afterEach(() => vi.restoreAllMocks());

let sendTime = 0;
const say = (channel: ChatChannel, msg: string): void =>
  server.tell(CmdCode.ChatBc, {
    chat: { channel, type: ChatType.NormalMsg, msg, sendTime: ++sendTime, sender: { playerId: 2, playerName: 'a<b' } },
  });
const lettersIn = ({ html }: HtmlBox): string => html.source.replace(/<[^>]*>|&nbsp;/g, '');

it('shows only the latest guild message until the player taps the chat panel', () => {
  for (let i = 0; i < 7; i++) say(Guild, `${i}`);
  const strip = stage.addChild(new ChatOtherPanelUI());
  strip.addScript(ChatOtherPanelScript);
  const lines = (): string[] => strip.listChat.cells.map(lettersIn);
  frames();
  expect(lines()).toEqual(['[a&#60;b]:6']);
  strip.boxChatClick.event('click');
  say(World, 'elsewhere');
  say(Guild, '<b>好</b>');
  frames();
  expect(strip.listChat.length).toBe(6);
  expect(lines().at(-1)).toBe('[a&#60;b]:&#60;b&#62;好&#60;/b&#62;');
  strip.destroy();
});

it('previews only public chat messages, and only once the chat is unlocked', () => {
  const unlocked = vi.spyOn(OpenMgr, 'checkOpenId').mockReturnValue(false);
  const preview = stage.addChild(new ChatPreviewViewUI());
  preview.getScript(ChatPreviewScript).type = eCHAT_TAB.GUILD;
  const shown = (): string => lettersIn(preview.htmlChatPreview);
  expect(shown()).toBe('');
  unlocked.mockReturnValue(true);
  EventCenter.eventAll(NotifyName.FUC_OPEN_NEW, []);
  expect(shown()).toBe('[a&#60;b]:&#60;b&#62;好&#60;/b&#62;');
  say(System, '灯会开了');
  say(World, '早');
  say(Private, '只对你说');
  expect([shown(), preview.imgBubble.skin]).toEqual(['[a&#60;b]:早', 'ui/main/main_img_shijie.png']);
  vi.spyOn(OpenMgr, 'checkTipsOpen').mockReturnValue(true);
  const opened = vi.spyOn(ViewMgr.it, 'push').mockImplementation(() => {});
  preview.event('click');
  expect(opened).toHaveBeenCalledWith('ChatDialogView', [eCHAT_TAB.GUILD]);
  preview.destroy();
});
