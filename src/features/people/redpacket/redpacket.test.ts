import { expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eGuildLog } from '#features/guilds/guild/GuildRules';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { addGuildMember, guildsOnServer, isGuildFull, removeGuildMember } from '#world/kit/guilds';
import { Client } from '#world/testing/Client';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { redPacketCtrl } from './badges';
import { RedPacketProxy } from './RedPacketProxy';
import type { RedpacketGrabInfoDialog } from './view/RedpacketGrabInfoDialog';

const [FOR_ALL, FOR_GUILD] = [212512, 212513];
const { player, world } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 30);
});
const { re } = RedPacketProxy;
const topView = (): string | undefined => driver.views().at(-1);
const hasBadge = (): boolean => RPMgr.isShow(redPacketCtrl.path('info'));

it('adds diamonds when the player takes a red packet from the list', async () => {
  expect([re.getMinCount(), hasBadge()]).toEqual([4, true]);
  await driver.tap('boxChatPreview');
  await driver.tap('btnRedpacket');
  await waitForText('lbTip', '今天还能抢 8/8 个');
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('listReceived/0');
  await driver.sees('RedpacketGrabInfoDialog');
  await driver.advance(2000);
  const { ui } = ViewMgr.it.getMediator('RedpacketGrabInfoDialog') as RedpacketGrabInfoDialog;
  const won = ownedCount(player, DIAMONDS) - before;
  expect([won > 0, Number(ui.lbCount.text), ui.lbRemain.text]).toEqual([true, won, '9/10']);
  await driver.closeView('RedpacketGrabInfoDialog');
  await waitForText('lbTip', '今天还能抢 7/8 个');
  await driver.closeView('RedpacketInfoDialog');
  await driver.closeView('ChatDialogView');
});

it('lets the player send a new red packet later, from the list', async () => {
  grant(player, [{ id: FOR_ALL, count: 1 }]);
  await driver.sees('RedpacketSendDialog');
  await driver.tap('btnAfter');
  await driver.settle();
  await driver.open('RedpacketInfoDialog');
  await driver.tap('tab/1');
  await driver.settle();
  await driver.tap('listOwn/0/btnSend');
  await driver.until(() => re.getRedpacketSendArr().length === 0);
  await driver.closeView('RedpacketInfoDialog');
  // The sender can take a share, too.
  await driver.sees('RedpacketReceiveDialog');
  await driver.tap('btnOpen');
  await driver.sees('RedpacketGrabInfoDialog');
  expect(re.canReceivedRedPacket).toBe(2);
  await driver.closeView('RedpacketGrabInfoDialog');
});

it("doesn't send a guild packet for a player without a guild", async () => {
  grant(player, [{ id: FOR_GUILD, count: 1 }]);
  await driver.sees('RedpacketSendDialog');
  await driver.tap('btnSend');
  expect([topView(), re.getRedpacketSendArr().length]).toEqual(['RedpacketSendDialog', 1]);
  await driver.tap('btnAfter');
});

it('removes the badge when the last red packet expires', async () => {
  const ends = re.getRedpacketReceivedArr().map(({ expireTime }) => Number(expireTime) * 1000);
  const now = vi.spyOn(TimerUtils, 'serverTime', 'get').mockReturnValue(Math.max(...ends));
  await driver.until(() => re.getRedpacketReceivedArr().length === 1);
  await driver.settle();
  expect(hasBadge()).toBe(true);
  now.mockReturnValue(Math.max(...ends) + 1);
  await driver.until(() => !hasBadge());
  expect(re.getRedpacketReceivedArr()).toEqual([]);
  now.mockRestore();
});

it("doesn't offer to send a red packet that the player has already sent", async () => {
  await driver.open('RedpacketInfoDialog');
  await driver.tap('tab/1');
  const before = re.getRedpacketSendArr().length;
  grant(player, [{ id: FOR_ALL, count: 1 }]);
  await driver.until(() => re.getRedpacketSendArr().length > before);
  await driver.settle();
  await driver.tap(`listOwn/${before}/btnSend`);
  await driver.until(() => re.getRedpacketSendArr().length === before);
  await driver.closeView('RedpacketInfoDialog');
  await driver.sees('RedpacketReceiveDialog');
  await driver.closeView('RedpacketReceiveDialog');
});

it('offers a new packet in the city even if the list was reloaded before', async () => {
  await driver.open('RedpacketInfoDialog');
  const [received, own] = [re.getRedpacketReceivedArr().length, re.getRedpacketSendArr().length];
  grant(player, [{ id: FOR_ALL, count: 1 }]);
  await driver.until(() => re.getRedpacketSendArr().length > own);
  await re.sendRedPacketSend(re.getRedpacketSendArr().at(-1)!.uniqueId);
  await driver.until(() => re.getRedpacketReceivedArr().length > received);
  await re.sendRedPacketList();
  await driver.closeView('RedpacketInfoDialog');
  await driver.sees('RedpacketReceiveDialog');
  await driver.closeView('RedpacketReceiveDialog');
});

it('removes a red packet from the list when other players have taken all shares', async () => {
  const others = await Promise.all(['b', 'c', 'd', 'e', 'f', 'g'].map((name) => Client.enter(world, name)));
  const [sender, giver] = others[0]!;
  const isHers = sender.next(CmdCode.RedPacketNewBc);
  grant(giver, [{ id: FOR_ALL, count: 1 }]);
  const { uniqueId } = (await isHers).baseInfo!;
  await sender.send(CmdCode.RedPacketSend, { uniqueId });
  await driver.sees('RedpacketReceiveDialog');
  const isWaiting = () => re.getRedpacketReceivedArr().some(({ baseInfo }) => baseInfo?.uniqueId === uniqueId);
  for (const [other] of others) await other.send(CmdCode.RedPacketTakeReward, { uniqueId });
  expect(isWaiting()).toBe(true);
  await driver.tap('btnOpen');
  await driver.until(() => !isWaiting());
  expect(topView()).toBe('MainCityView');
  for (const [other] of others) other.socket.close();
});

it('counts the red packets of a guild only while the player is a member', async () => {
  const guild = guildsOnServer(player).find((one) => !isGuildFull(one));
  addGuildMember(guild!, player);
  await driver.until(() => GlobalData.player.guildId > 0);
  const before = re.getMinCount();
  const packet = re.getRedpacketSendArr().find(({ refId }) => refId === FOR_GUILD)!;
  await re.sendRedPacketSend(packet.uniqueId);
  await driver.until(() => re.getMinCount() === before + 1);
  removeGuildMember(guild!, player, eGuildLog.expelled);
  await driver.until(() => re.getMinCount() === before);
  addGuildMember(guild!, player);
  await driver.until(() => re.getMinCount() === before + 1);
});
