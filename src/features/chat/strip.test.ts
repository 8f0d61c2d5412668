import { expect, it } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { registerProxies } from '#framework/facade/BaseProxy';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, ChatType, CmdPlayerVO } from '#protocol/net';
import { ChatOtherPanelUI } from '#ui/chat/ChatOtherPanel';
import { fakeServer } from '../../../tests/driver/fakeServer';
import { openStage } from '../../../tests/driver/screens';
import { ChatPrivateProxy } from './ChatPrivateProxy';
import { ChatProxy } from './ChatProxy';
import { ChatOtherPanelScript } from './view/script/ChatOtherPanelScript';

const { Guild, World } = ChatChannel;
const frames = (count = 4): void => {
  for (let i = 0; i < count; i++) clock.step(16);
};

it('shows the latest line of the guild in a strip, and all since it opened on a tap', async () => {
  await openStage();
  const server = fakeServer();
  registerProxies([ChatProxy, ChatPrivateProxy]);
  GlobalData.player = new PlayerData(new CmdPlayerVO({ playerId: 7 } as never));
  let sendTime = 0;
  const say = (channel: ChatChannel, msg: string): void =>
    server.tell(CmdCode.ChatBc, {
      chat: {
        channel,
        type: ChatType.NormalMsg,
        msg,
        sendTime: ++sendTime,
        sender: { playerId: 2, playerName: 'a<b' },
      },
    });
  for (let i = 0; i < 7; i++) say(Guild, `${i}`);
  const strip = stage.addChild(new ChatOtherPanelUI());
  strip.addScript(ChatOtherPanelScript);
  const lines = (): string[] => strip.listChat.cells.map(({ html }) => html.source.replace(/<[^>]*>|&nbsp;/g, ''));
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
