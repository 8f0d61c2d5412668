import { expect, it, vi } from 'vitest';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { stage } from '#engine/Stage';
import { GuildHelper } from '#features/guilds/guild/GuildHelper';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { syncServerTime } from '#framework/time/syncServerTime';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { confirmAction } from '#kit/view/ask';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import type { InvestCityDetailsUI } from '#ui/invest/InvestCityDetails';
import type { InvestCityMainUI } from '#ui/invest/InvestCityMain';
import type { InvestRankDialogUI } from '#ui/invest/InvestRankDialog';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { grant, MONEY, ownedCount } from '#world/kit/goods';
import { addGuildMember, guildsOnServer } from '#world/kit/guilds';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { investCtrlFn } from './badges';
import type { InvestPointInfoVO } from './InvestPointInfoVO';
import { InvestProxy } from './InvestProxy';
import { InvestRankMgr } from './InvestRankMgr';
import { InvestRefMgr } from './InvestRefMgr';
import { minCarriedMoney } from './InvestRules';
import { InvestUtils } from './InvestUtils';
import { broadcastPoints } from './world/war/messages';
import { attackPoint, occupy, pointOfTeam } from './world/war/points';
import {
  allHaveAttacksLeft,
  botTeams,
  changeAttacks,
  fighterOf,
  newestServerDays,
  type Team,
  warOf,
} from './world/war/war';

const RICH = 10 ** 12;
/** Ids of the town in the middle of the map, and of the goods that it produces. */
const [TOWN, SILK] = [3, 212103];
/** Type of the largest map points, which the town dialog lists first, and the id of sunny weather. */
const [LARGEST, SUN] = [3, 1];
/** Cost per minute of a small map point. */
const COST = 1_500_000;
const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 21);
  setStartLevel(world, 29);
});
const guild = guildsOnServer(player)[0]!;
addGuildMember(guild, player);
player.record.items[MONEY] = RICH;
player.record.vipLevel = 3;

/** Waits until the view has opened and its animations have ended, so that taps hit their controls. */
async function waitForSettledView(view: string): Promise<void> {
  await driver.sees(view);
  await driver.settle();
}
const { holds } = warOf(player);
const isSmall = (id: number): boolean => InvestRefMgr.it.getPointRef(id)!.type === 1;
const isLit = (...path: string[]): boolean => RPMgr.isShow(investCtrlFn.path(...path));
const ownPoints = (): number[] =>
  Object.keys(holds)
    .map(Number)
    .filter((id) => holds[id]!.player === player.id);

/**
 * Finds a bot's team that can attack: from another guild, with attacks left, and not on a map point. `besides` excludes
 * a further guild.
 */
const idleRival = (besides = 0): Team =>
  botTeams(player).find(
    (one) =>
      ![guild.id, besides].includes(one.guild) &&
      !pointOfTeam(one.player, one.team) &&
      allHaveAttacksLeft(one.player, one.partners),
  )!;

async function later(ms: number): Promise<void> {
  world.clock.leap(ms);
  await syncServerTime();
  await driver.advance(1000);
  await driver.settle();
}

/** Scrolls to a map point in the town dialog, and taps it. */
async function tapPoint(fits: (pointId: number) => boolean): Promise<void> {
  const { type, refId } = InvestRefMgr.it.getPointRefByCityId(TOWN).find((row) => fits(row.refId))!;
  const at = InvestRefMgr.it.getPointRefByType(TOWN, type).findIndex((row) => row.refId === refId);
  const { panel } = ViewMgr.it.getMediator('InvestCityDetails')!.view as InvestCityDetailsUI;
  panel.scrollTo(0, isSmall(refId) ? 999 : 0);
  await driver.tap(`vbox/${LARGEST - type}/list/${at}`);
}

async function chooseTeam(by = 'list'): Promise<void> {
  await driver.tap(by);
  await waitForSettledView('InvestMyTeamList');
  await driver.tap('InvestMyTeamList/list/0');
  await driver.tap('btnSelect');
  await driver.settle();
}

it("marks the guild war's entrance as closed in a week without a war", async () => {
  await driver.sees('GuildMainView');
  const takesPart = vi.spyOn(InvestProxy.re.getInvestInfoVO!, 'isActOpen').mockReturnValue(false);
  await InvestProxy.re.sendInvestInfo();
  expect(await driver.text('imgInvest')).toContain(Language.m195);
  takesPart.mockRestore();
  await InvestProxy.re.sendInvestInfo();
});

it("opens the guild war's map on Tuesday at ten", async () => {
  await driver.tap('imgInvest');
  await waitForSettledView('InvestMain');
  expect(await driver.text('lblTimeDesc')).toBe(Language.m126);
  await later(12 * HOUR);
  expect(await driver.text('lblTimeDesc')).toBe(Language.warSoon);
  await later(10 * HOUR);
  expect(await driver.text('lblTimeDesc')).toBe(Language.m127);
  // Set sunny weather: in a storm, teams can't withdraw.
  warOf(player).weather[TOWN] = { id: SUN, start: world.clock.now() };
  await InvestProxy.re.sendInvestAllCity();
  await driver.until(() => isLit('btnAction', 'MyTeam'));
  // Players without a guild get no badges.
  const { guildId } = GlobalData.player;
  for (const id of [0, guildId]) {
    GlobalData.player.guildId = id;
    investCtrlFn.check();
    await driver.until(() => isLit() === id > 0);
  }
  await driver.tap('btnAction');
  await waitForSettledView('InvestCityMain');
});

it('returns money and goods when a team withdraws from a map point', async () => {
  await driver.tap('myTeam/list/0');
  await waitForSettledView('InvestSelectTalent');
  await driver.tap('btnCancel');
  await driver.tap('btnOK');
  await waitForSettledView('InvestCityMain');
  await driver.until(() => !isLit('btnAction', 'MyTeam'));

  await driver.tap(`map/${TOWN}`);
  const cost = await driver.text('WidgetCityInfo/lblCost');
  await driver.tap('btnEnter');
  await waitForSettledView('InvestCityDetails');
  await waitForText('InvestCityDetails/lblCost', cost);
  await tapPoint((id) => !holds[id] && isSmall(id));
  await waitForSettledView('InvestOccupy');
  await chooseTeam('boxNone');
  await driver.tap('btnOccupy');
  await waitForSettledView('InvestCityDetails');
  const [at] = ownPoints();
  expect(holds[at!]!.coin).toBe(30 * COST);
  // A team that moves to another point takes its money along.
  const free = InvestRefMgr.it.getPointRefByCityId(TOWN).find(({ refId }) => !holds[refId] && isSmall(refId))!.refId;
  await tapPoint((id) => id === free);
  await waitForSettledView('InvestOccupy');
  await chooseTeam();
  expect(await driver.text('lblTime')).toMatch(/00:[23]\d:00/);
  // The team has exactly the required money. After it pays one minute's cost, the player must add that cost.
  expect(await driver.text('boxProg/lblCurNum')).toBe('0');
  holds[at!]!.coin -= COST;
  broadcastPoints(idleRival().player, [at!]);
  await waitForText('boxProg/lblCurNum', MathUtil.brief(COST));
  // Another player occupies the point first.
  occupy(idleRival(), free, 30 * COST);
  await waitForSettledView('CommonAlertDialog');
  expect(await driver.text('btnConfirm')).toBe(Language.m149);
  await driver.tap('btnConfirm');
  await waitForSettledView('InvestRepel');
  await driver.closeView('InvestRepel');
  await driver.settle();

  await later(10 * MINUTE);
  const { coin, goods } = holds[at!]!;
  expect(goods).toBeGreaterThanOrEqual(100);
  await tapPoint((id) => id === at);
  await waitForSettledView('InvestMyPoint');
  expect(await driver.text('point/lblAccReward')).toBe(`${goods}`);
  await driver.tap('point/btnEnd');
  const before = ownedCount(player, MONEY);
  await driver.tap('btnConfirm');
  await closeRewardDialog();
  expect([ownedCount(player, SILK), ownPoints()]).toEqual([goods, []]);
  expect(ownedCount(player, MONEY) - before).toBeGreaterThanOrEqual(coin);
});

it('occupies a map point with the team that has defeated the holder', async () => {
  const isRival = (id: number): boolean => holds[id] !== undefined && holds[id].guild !== guild.id;
  // Wait until a rival holds a point in this town.
  while (!InvestRefMgr.it.getPointRefByCityId(TOWN).some(({ refId }) => isRival(refId))) await later(MINUTE);
  await tapPoint(isRival);
  await waitForSettledView('InvestRepel');
  // The list shows no levels for the rival's partners, since the server doesn't send them.
  expect(await driver.text('list1')).toBe('');
  await chooseTeam();
  await driver.tap('btnMax');
  // Tap again after the response, but before the battle view opens. This must not start a second attack.
  const again = await driver.place('btnRepel');
  const push = ViewMgr.it.push.bind(ViewMgr.it) as (...view: unknown[]) => void;
  vi.spyOn(ViewMgr.it, 'push').mockImplementationOnce((...battle: unknown[]) => {
    setTimeout(() => {
      for (const kind of ['down', 'up'] as const) stage.pointer(kind, again.x * stage.width, again.y * stage.height);
      push(...battle);
    });
  });
  await driver.tap('btnRepel');
  await waitForSettledView('InvestFightView');
  await driver.advance(4000);
  await driver.tap('btnSkip');
  await waitForSettledView('InvestFightResultView');
  expect(await driver.text('lblResult')).toBe(Language.warVictory);
  await driver.closeView('InvestFightResultView');
  await waitForSettledView('InvestRepelOccupy');
  expect(await driver.text('lblOperate')).toMatch(/\d/);
  await driver.tap('btnOccupy');
  await waitForSettledView('InvestCityDetails');
  expect(ownPoints()).toHaveLength(1);
  await driver.closeView('InvestCityDetails');
  const { hScrollBar } = (ViewMgr.it.getMediator('InvestCityMain')!.view as InvestCityMainUI).panel;
  hScrollBar.value = 0;
  await driver.tap('myTeam/list/0');
  await driver.until(() => hScrollBar.value > 500);
  // Let the first request for the log fail: the log must load when its tab is opened again.
  vi.spyOn(InvestProxy.re, 'sendInvestLog').mockRejectedValueOnce(new NetRefusal());
  await driver.tap('btnReport');
  await driver.settle();
  await driver.tap('listTab/1');
  await driver.settle();
  expect(await driver.text('listPerson')).toMatch(/V3.*胜 ·/s);
  await driver.tap('listTab/0');
  await driver.settle();
  expect(await driver.text('listPerson')).toContain('V3');
  await driver.closeView('InvestLog');
  await driver.until(() => !isLit('btnAction', 'btnReport', '1'));
});

function takeOver(team: Team, at: number): void {
  holds[at]!.coin = 1;
  attackPoint(team, at, 30 * COST);
  occupy(team, at, 30 * COST);
}

it("updates the open views when other players take the player's map point", async () => {
  const [at] = ownPoints();
  const take = (team: Team): void => takeOver(team, at!);
  await driver.tap(`map/${TOWN}`);
  await waitForText('WidgetCityInfo/lblMyNum', '1');
  await driver.tap('btnEnter');
  await waitForSettledView('InvestCityDetails');
  await tapPoint((id) => id === at);
  await waitForSettledView('InvestMyPoint');
  await driver.tap('point/btnEnd');
  await waitForSettledView('CommonAlertDialog');
  const first = idleRival();
  take(first);
  await waitForSettledView('InvestCityDetails');
  await tapPoint((id) => id === at);
  await waitForSettledView('InvestRepel');
  await waitForText('theirs/lbName', first.player.record.nickname);
  const second = idleRival(first.guild);
  take(second);
  await waitForText('theirs/lbName', second.player.record.nickname);
  await driver.closeView('InvestRepel');
  await driver.closeView('InvestCityDetails');
  await waitForText('WidgetCityInfo/lblMyNum', '0');
});

it('offers to occupy a won map point when the battle replay is closed early', async () => {
  await driver.tap('btnEnter');
  await waitForSettledView('InvestCityDetails');
  const isRival = (id: number): boolean => holds[id] !== undefined && holds[id].guild !== guild.id;
  await tapPoint(isRival);
  await waitForSettledView('InvestRepel');
  await chooseTeam();
  await driver.tap('btnMax');
  // Another player defeats the holder just before the attack reaches the server.
  const target = (ViewMgr.it.getMediator('InvestRepel')!.args as InvestPointInfoVO).refId;
  const second = idleRival(holds[target]!.guild);
  world.events.once('asked', () => takeOver(second, target));
  await driver.tap('btnRepel');
  await waitForSettledView('InvestFightView');
  expect(InvestProxy.re.defenders.map(({ talentId }) => talentId)).toEqual(second.partners);
  await driver.closeView('InvestFightView');
  await waitForSettledView('InvestRepelOccupy');
  expect(await driver.text('lblDesc')).toContain(second.player.record.nickname);
  // The winner's reservation of the map point expires, and another team occupies the point.
  const { won } = warOf(player);
  const at = Object.keys(won)
    .map(Number)
    .find((id) => won[id]!.player === player.id)!;
  delete won[at];
  occupy(idleRival(), at, minCarriedMoney(InvestRefMgr.it.getPointRef(at)!, newestServerDays(player)));
  await waitForSettledView('CommonAlertDialog');
  await driver.tap('btnCancel');
  await waitForSettledView('InvestCityDetails');
  await driver.closeView('InvestCityDetails');
});

it('updates the open team list when a team loses its map point', async () => {
  changeAttacks(player, fighterOf(player).teams[1]!, 1);
  const { refId } = InvestRefMgr.it.getPointRefByCityId(TOWN).find((row) => !holds[row.refId] && isSmall(row.refId))!;
  const id = InvestUtils.getTeamId(1);
  await InvestProxy.re.sendInvestOccupy(
    refId,
    id,
    minCarriedMoney(InvestRefMgr.it.getPointRef(refId)!, newestServerDays(player)),
  );
  await driver.tap('btnAdjust');
  await waitForSettledView('InvestMyTeamList');
  takeOver(idleRival(), refId);
  await waitForText('InvestMyTeamList/list/0/lblCity', Language.m131);
  await driver.closeView('InvestMyTeamList');
  // Open the attacker's details from the battle log.
  await driver.tap('btnReport');
  await waitForSettledView('InvestLog');
  await driver.tap('listTab/2');
  await driver.tap('listPerson/0/btnFirst');
  await waitForSettledView('InvestPlayerDetails');
  for (const view of ['InvestPlayerDetails', 'InvestLog']) await driver.closeView(view);
});

it('closes the occupy dialog when a guild member takes the map point first', async () => {
  const row = InvestRefMgr.it.getPointRefByCityId(TOWN).find(({ refId }) => !holds[refId] && isSmall(refId))!;
  const mate = botTeams(player).find(
    (one) =>
      one.guild === guild.id && !pointOfTeam(one.player, one.team) && allHaveAttacksLeft(one.player, one.partners),
  )!;
  ViewMgr.it.push('InvestOccupy', row);
  await waitForSettledView('InvestOccupy');
  occupy(mate, row.refId, 30 * COST);
  await waitForSettledView('InvestCityMain');
});

it("pays the guild war's rank rewards on Monday", async () => {
  player.record.items[SILK] = 1500;
  grant(player, [{ id: SILK, count: 1 }]);
  await driver.until(() => isLit('btnAction', 'btnStronghold'));
  await driver.tap('btnStronghold');
  await driver.tap('list/1');
  await driver.tap('InvestBuildingMsgView/list/0/btnDonate');
  await driver.tap('btnMax');
  await driver.tap('btnDonate');
  await driver.until(() => ownedCount(player, SILK) === 0);
  await driver.settle();
  expect(await driver.text('InvestBuildingMsgView/list/0/lblProg')).toMatch(/^1501/);

  // At midnight the map closes with all its dialogs, including an open confirmation, and the daily badges show again.
  const isBuying = confirmAction('多出手1次？');
  await waitForSettledView('CommonAlertDialog');
  await later(DAY);
  expect(driver.views().at(-1)).toBe('InvestMain');
  expect(await isBuying).toBe(false);
  await driver.until(() => isLit('btnAction', 'btnReport', '1') && isLit(RPPathMgr.Other));
  await driver.tap('btnRank');
  await driver.settle();
  const { boxNone } = ViewMgr.it.getMediator('InvestRankDialog')!.view as InvestRankDialogUI;
  expect(boxNone.visible).toBe(false);
  await later(5 * DAY);
  await driver.until(() => boxNone.visible);
  const given = () =>
    InvestRefMgr.it.getGuildPointRefs().map(({ pointId }) => InvestProxy.re.getGuildPointVO(pointId)!);
  await driver.until(() => given().every((point) => point.getItemCount(SILK) === 0));
  for (const view of driver.views().slice(1).reverse()) await driver.closeView(view);
  await driver.until(() => isLit('btnRankReward'));
  // Players who have left their guild still see their own rank.
  const { guildId } = GlobalData.player;
  GlobalData.player.guildId = 0;
  InvestRankMgr.it.clear();
  ViewMgr.it.push('InvestRankRewardDialog');
  await waitForSettledView('InvestRankRewardDialog');
  await driver.tap('InvestRankRewardDialog/tab/1');
  await waitForText('InvestRankRewardDialog/lblRank', StringUtil.format(Language.p508, place()));
  await driver.closeView('InvestRankRewardDialog');
  GlobalData.player.guildId = guildId;
  await GuildHelper.joinGuildModel('');
  await waitForSettledView('GuildMainView');
  await driver.tap('imgInvest');
  await waitForSettledView('InvestMain');
  await driver.tap('btnRankReward');
  await waitForSettledView('InvestRankRewardDialog');
  const leads = ItemUtils.design2itemList(InvestRefMgr.it.getGuildRankRefs()[0]!.leaderReward).map(
    ({ count }) => count,
  );
  // The list opens at the rank of the player's guild, so scroll to the top.
  ViewMgr.it.getMediator('InvestRankRewardDialog')!.ui.list.scrollTo(0);
  await driver.settle();
  expect(await driver.text('InvestRankRewardDialog/list/0')).toContain(leads.join('\n'));
  await driver.tap('InvestRankRewardDialog/tab/1');
  await driver.settle();
  const at = InvestRefMgr.it.getRankRefs().findIndex(({ min, max }) => min <= place() && place() <= max);
  await driver.tap(`InvestRankRewardDialog/list/${at}/btnTake`);
  await closeRewardDialog();
  await driver.until(() => !isLit('btnRankReward', '1'));

  await driver.closeView('InvestRankRewardDialog');
  await driver.tap('btnRank');
  await waitForSettledView('InvestRankDialog');
  await driver.tap('btnWeek');
  await driver.settle();
  expect(await driver.text('InvestRankDialog/list/0')).toContain(Language.p52);
  await driver.tap('InvestRankDialog/tab/1');
  await driver.settle();
  expect(await driver.text('own')).toContain('V3');
});

const place = (): number => warOf(player).result!.players.findIndex(({ id }) => id === player.id) + 1;
