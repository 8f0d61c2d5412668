import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdGuildFeastInfoRspMsg } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import type { ManorGuildFeastViewUI } from '#ui/guildFeast/ManorGuildFeastView';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { addGuildMember, guildsOnServer, memberCountOf, removeGuildMember } from '#world/kit/guilds';
import { requirePlayer } from '#world/kit/people';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { RPGuildFeastCtrl } from './badges';
import { countStayRewards } from './FeastRules';
import { GuildFeastProxy } from './GuildFeastProxy';
import { GuildFeastRefMgr } from './GuildFeastRefMgr';
import { ManorGuildFeastView } from './view/ManorGuildFeastView';
import { savedFeastOf } from './world/guildFeastLife';

const TEA = 200305;
const DISHES = [TEA, 200308, 200309, 200306];

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  // Start on a Monday, when members can enrol as candidates for host.
  world.clock.leap(((11 - (world.clock.dayOf() % 7)) % 7) * DAY);
  setStartLevel(world, 15);
});
const guild = guildsOnServer(player).find((one) => memberCountOf(one) === 12) ?? guildsOnServer(player)[3]!;
const top = (): string | undefined => driver.views().at(-1);
const isLit = (...path: (string | number)[]): boolean => RPMgr.isShow(RPGuildFeastCtrl.path(...path));

async function later(ms: number): Promise<void> {
  world.clock.leap(ms);
  await syncServerTime();
  // Give the client time for the requests that it sends at midnight, and for redrawing the page.
  await driver.advance(1000);
  await driver.settle();
  await GuildFeastProxy.re.sendGuildFeastInfo();
  await driver.settle();
}

async function home(): Promise<void> {
  await driver.settle();
  for (const view of driver.views().slice(1).reverse()) await driver.closeView(view);
}

it('shows a member each stage of the guild feast, from enrolment to fireworks', async () => {
  expect(RPGuildFeastCtrl.path('Apply')).toMatch(/Feast\.Apply$/);
  addGuildMember(guild, player);
  await home();
  await driver.until(() => isLit('Apply'));
  await driver.open('GuildFeastMain');
  await driver.settle();
  await driver.until(() => !isLit('Apply'));
  await driver.tap('btnEnroll');
  await driver.settle();
  expect(await driver.text('btnEnroll')).toContain(Language.m42);

  await later(13 * HOUR);
  await driver.until(() => isLit('Vote'));
  // Simulate an empty response, as for a player who hasn't voted yet.
  GuildFeastProxy.re.keep(new CmdGuildFeastInfoRspMsg());
  RPGuildFeastCtrl.check();
  await driver.settle();
  expect([isLit('Vote'), await driver.text('lblTicket')]).toEqual([true, '2']);
  await driver.tap('listSimple/0/btnVote');
  await driver.tap('btnConfirm');
  await driver.settle();
  expect(await driver.text('lblTicket')).toBe('1');
  await driver.tap('lblSwitch1');
  expect(await driver.text('listDetailed/0/labVote')).toBe(Language.m36);
  // Voting for a candidate who has left the guild fails, and refreshes the candidates.
  await driver.tap('lblSwitch1');
  const { playerId: gone } = GuildFeastProxy.re.getGuildFeastVO().getVoteInfos()[1]!;
  removeGuildMember(guild, requirePlayer(world, gone));
  await driver.tap('listSimple/1/btnVote');
  await driver.tap('btnConfirm');
  await driver.until(() => !GuildFeastProxy.re.getGuildFeastVO().getVoteInfo(gone));
  // The selected tab stays when the client requests the feast again.
  await driver.tap('tab1');
  await later(0);
  expect(await driver.text('btnEnroll')).toContain(Language.m42);

  await later(4 * DAY);
  grant(
    player,
    DISHES.map((id) => ({ id, count: 20 })),
  );
  await driver.until(() => isLit(1));
  // Simulate that other members have already sent the maximum number of reminders for this dish.
  await driver.tap('list/0/item');
  savedFeastOf(guild).reminders[1] = 2;
  await driver.tap('GuildFeastFoodTips/btnTips');
  await driver.until(() => ViewMgr.it.getMediator('GuildFeastFoodTips')!.ui.btnTips.disabled);
  await driver.closeView('GuildFeastFoodTips');
  for (const [i, id] of DISHES.entries()) {
    await driver.tap(`list/${i}/btnDonate`);
    await driver.settle();
    // Another member donates while the dialog is open.
    player.tell(CmdCode.GuildFeastTaskBc, { tasks: [{ refId: i + 1, progress: 29 }] });
    await waitForText('GuildFeastBuySingleDialog/lblProg', '29/30');
    await driver.tap('btnMax');
    await driver.tap('btnOK');
    await driver.sees('GuildFeastMain');
    expect(ownedCount(player, id)).toBe(0);
  }
  await driver.until(() => !isLit(1) && isLit('btnDonateReward', 4));
  expect(GuildFeastProxy.re.isUnlockEnjoy(1)).toBe(true);
  // The player becomes the new host, and can choose the opening time until the server says that it is final.
  await driver.tap('tab4');
  player.tell(CmdCode.GuildFeastHostChangeBc, { host: { playerId: player.id, nickname: player.record.nickname } });
  await driver.tap('btnSetTime');
  expect(await driver.text('ManorGuildFeastView/titleName')).toContain(player.record.nickname);
  await driver.tap('btnTime');
  await driver.sees('GuildFeastSetTime');
  player.tell(CmdCode.GuildFeastSetTimeBc, { setOpen: true });
  await driver.sees('ManorGuildFeastView');
  await driver.closeView('ManorGuildFeastView');

  // The host hasn't chosen an opening time when the default time comes: the dialog closes.
  await driver.open('GuildFeastSetTime');
  await later(DAY + 18 * HOUR + MINUTE);
  // Test with five dishes on four tables: operators may configure more dishes than there are tables.
  const dishes = GuildFeastRefMgr.it.getTaskRefs();
  const menu = vi.spyOn(GuildFeastRefMgr.it, 'getTaskRefs').mockReturnValue([...dishes, { ...dishes[0]!, refId: 5 }]);
  await driver.tap('btnOpening');
  await driver.until(() => top() === ManorGuildFeastView.NAME);
  await later(6 * MINUTE);
  await driver.advance(1500);
  menu.mockRestore();
  const chests = ownedCount(player, 200302);
  await driver.tap('imgTable4/bubble');
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  expect([ownedCount(player, 200302) - chests, GuildFeastProxy.re.isEnjoy(4)]).toEqual([1, true]);
  grant(player, [{ id: DIAMONDS, count: 100 }]);
  await driver.settle();
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnFireworks');
  await driver.tap('btnAdd');
  await driver.tap('btnSetOff');
  await driver.until(() => top() === ManorGuildFeastView.NAME);
  expect(before - ownedCount(player, DIAMONDS)).toBe(20);
  await driver.advance(2000);
  const { boxSky } = ViewMgr.it.getMediator('ManorGuildFeastView')!.ui as ManorGuildFeastViewUI;
  expect(boxSky.numChildren).toBeGreaterThan(0);

  await driver.tap('btnFireworks');
  removeGuildMember(guild, player);
  player.tell(CmdCode.GuildExitBc, { playerId: player.id });
  await driver.settle();
  expect(driver.views().filter((view) => view.includes('GuildFeast'))).toEqual([]);
  expect(GuildFeastProxy.re.getGuildFeastVO().getAttendPlayers()).toEqual([]);
});

it('limits the number of rewards for staying at the feast', () => {
  const config = { ...GuildFeastRefMgr.it.getConfigRef(), feastBaseRewardInterval: 60, baseRewardCount: 3 };
  expect(countStayRewards(59_000, 0, config)).toEqual({ ready: 0, next: 1000 });
  expect(countStayRewards(130_000, 1, config)).toEqual({ ready: 1, next: 50_000 });
  expect(countStayRewards(600_000, 1, config)).toEqual({ ready: 2, next: null });
  expect(countStayRewards(600_000, 3, config)).toEqual({ ready: 0, next: null });
});
