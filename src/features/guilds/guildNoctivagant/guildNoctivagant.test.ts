import { expect, it } from 'vitest';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { eGuildLog } from '#features/guilds/guild/GuildRules';
import type { MainShopView } from '#features/town/mainCity/view/MainShopView';
import { AppFacade } from '#framework/facade/AppFacade';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { DressMainViewUI } from '#ui/dress/DressMainView';
import type { GuildNoctivagantMainViewUI } from '#ui/guildNoctivagant/GuildNoctivagantMainView';
import { DAY } from '#world/Clock';
import {
  addGuildMember,
  guildOf,
  guildsOnServer,
  presidentOf,
  removeGuildMember,
  setMemberJob,
} from '#world/kit/guilds';
import { requirePlayer } from '#world/kit/people';
import { Client } from '#world/testing/Client';
import { advanceToMondayNoon } from '#world/testing/past';
import { GuildNoctivagantProxy, hasJoinedPatrol } from './GuildNoctivagantProxy';
import type { GuildNoctivagantPlayerItem } from './view/item/GuildNoctivagantPlayerItem';

const FIRST = [501012, 506012, 508012];
const [STREET, ROOM, RESULT] = [
  'GuildNoctivagantMainView',
  'DressMainView',
  'GuildNoctivagantDressResultView',
] as const;
const PAGE = 750;

const { world, player } = await startTestGame(advanceToMondayNoon);

const street = () => ViewMgr.it.getMediator(STREET)!.view as GuildNoctivagantMainViewUI;
const dressingRoom = () => ViewMgr.it.getMediator(ROOM)!.view as DressMainViewUI;
const figures = () => street().layer1.children as readonly GuildNoctivagantPlayerItem[];
const herself = () => figures().find(({ playerId }) => playerId === player.id);
const opened = (view: string) => driver.until(() => driver.views().includes(view));

it("shows the player's figure in the street after the outfit was scored", async () => {
  addGuildMember(guildsOnServer(player)[0]!, player);
  await driver.until(() => GuildNoctivagantProxy.re.getJoinMaxCount() > 0);
  await driver.settle();
  ViewMgr.it.push(STREET);
  await driver.settle();
  expect([figures().length > 5, herself()]).toEqual([true, undefined]);
  await driver.tap('btnJoin');
  await opened(ROOM);
  await driver.settle();
  await driver.until(() => dressingRoom().fcViewTarget.numChildren > 0);
  for (const piece of FIRST) dressingRoom().viewClothes.selected([piece]);
  await driver.tap('btnSave');
  await opened(RESULT);
  await driver.advance(8000);
  const total = await driver.text('txtTotalScore');
  await driver.tap('btnNext');
  await driver.until(() => !driver.views().includes(RESULT));

  const { bgPanel, boxContent } = street();
  await driver.advance(500);
  expect([boxContent.visible, bgPanel.hScrollBar.value > 0]).toEqual([false, true]);
  await driver.advance(1000);
  expect([boxContent.visible, bgPanel.hScrollBar.value]).toEqual([true, PAGE]);
  expect(Math.floor(herself()!.x / PAGE)).toBe(1);
  expect(await driver.text('lblScore')).toBe(total);
});

it('scrolls the street by one screen when the player taps an arrow', async () => {
  const pages: number[] = [];
  for (const arrow of ['btnRight', 'btnRight', 'btnLeft', 'btnLeft', 'btnLeft']) {
    await driver.tap(arrow);
    await driver.advance(1200);
    pages.push(street().bgPanel.hScrollBar.value / PAGE);
  }
  expect(pages).toEqual([2, 2, 1, 0, 0]);
});

it('closes the dressing room when a new patrol begins at midnight', async () => {
  await driver.tap('btnDress');
  await opened(ROOM);
  world.clock.leap(DAY);
  await syncServerTime();
  await GuildNoctivagantProxy.re.sendGuildNoctivagantInfo();
  expect(driver.views().at(-1)).toBe(STREET);
  const walkers = GuildNoctivagantProxy.re.getPlayers().filter(hasJoinedPatrol);
  expect([herself(), figures().length]).toEqual([undefined, walkers.length]);
  // A member who leaves the guild disappears from the street. Don't remove the president: this would dissolve the
  // guild.
  const guild = guildOf(player)!;
  const gone = walkers.find(({ playerId }) => playerId !== presidentOf(world, guild).id);
  removeGuildMember(guild, requirePlayer(world, gone!.playerId));
  await driver.until(() => figures().length === walkers.length - 1);
  expect(figures().some(({ playerId }) => playerId === gone!.playerId)).toBe(false);
});

it("refreshes a member's number of reminders after a refused reminder", async () => {
  const guild = guildOf(player)!;
  const [other, officer] = await Client.enter(world, 'b');
  addGuildMember(guild, officer);
  for (const one of [player, officer]) setMemberJob(guild, one, CmdMemberType.VICE_PRESIDENT);
  const { re } = GuildNoctivagantProxy;
  await driver.until(() => !!re.getPlayer(officer.id));
  const { playerId } = re
    .getRanked()
    .find((one) => !hasJoinedPatrol(one) && ![player.id, officer.id].includes(one.playerId))!;
  await driver.open('GuildNoctivagantJoinDetailDialog');
  for (let i = 0; i < 2; i++) await other.send(CmdCode.GuildNoctivagantTips, { playerId, guildId: guild.id });
  await expect(re.sendGuildNoctivagantTips(playerId, guild.id)).rejects.toThrow();
  await driver.until(() => re.getPlayer(playerId)!.tipsCount === 2);
  await driver.closeView('GuildNoctivagantJoinDetailDialog');
  other.socket.close();
});

it('closes all patrol views when the player is expelled from the guild', async () => {
  ViewMgr.it.popAllWithoutMainUI();
  await driver.tap('btnMainCity');
  const { imgGuild } = (AppFacade.it.retrieveMediator('MainShopView') as MainShopView).ui;
  await driver.until(() => imgGuild.visible);
  await driver.open(STREET);
  await driver.settle();
  await driver.tap('btnJoin');
  await opened(ROOM);
  await driver.open('GuildNoctivagantJoinDetailDialog');
  removeGuildMember(guildOf(player)!, player, eGuildLog.expelled);
  await driver.until(() => !GuildProxy.re.isMember);
  await driver.until(() => driver.views().length === 1);
  expect([GuildNoctivagantProxy.re.getPlayers(), GuildNoctivagantProxy.re.isOpening()]).toEqual([[], false]);
  expect(imgGuild.visible).toBe(false);
});
