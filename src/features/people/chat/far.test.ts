import { expect, it } from 'vitest';
import { eCHAT_TAB } from '#framework/enums/chat';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ChatChannel } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { chatLinesOf } from '#world/kit/chat';
import { competitorsInArea } from '#world/kit/people';
import { setStartLevel } from '#world/testing/past';
import type { ChatDialogView } from './view/ChatDialogView';

const { player } = await startTestGame((world) => setStartLevel(world, 29));
const chatUI = () => (ViewMgr.it.getMediator('ChatDialogView') as unknown as ChatDialogView).ui;

it('sends messages to players on other servers in the cross-server chat', async () => {
  await driver.open('ChatDialogView');
  await driver.settle();
  expect([chatUI().listTab.array, chatUI().imgKfServer.visible]).toEqual([[0, 1, 2, 3, 4], true]);
  await driver.type('input', '各位掌柜好');
  await driver.tap('btnSend');
  await driver.until(() => chatUI().input.text === '');
  const stranger = competitorsInArea(player).find(({ record }) => record.serverId !== player.record.serverId)!;
  const heard = chatLinesOf(stranger, ChatChannel.kuaFu).filter(({ sender }) => sender?.playerId === player.id);
  expect(heard.map(({ msg }) => msg)).toEqual(['各位掌柜好']);
  await driver.tap('btnServers');
  await driver.settle();
  expect(await driver.text('InvestServerList/list')).toContain(`${stranger.record.serverId}`);
  await driver.closeView('InvestServerList');
  await driver.tap(`ChatViewItem${eCHAT_TAB.WORLD}`);
  await driver.settle();
  expect(chatUI().imgKfServer.visible).toBe(false);
});
