import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { RPProxy } from '#data/redpoint/RPProxy';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { getAwayRef } from '#data/ref/tables/tables';
import { clock } from '#engine/Clock';
import { Tab } from '#engine/ui/Tab';
import { RechargeProxy } from '#features/payments/recharge/RechargeProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { pickRandom } from '#framework/util/pickRandom';
import { MAIN_CITY_VIEW, ViewMgr } from '#framework/view/ViewMgr';
import { platformHooks } from '#platform/hooks';
import { LoginGameProxy } from '#platform/login/LoginGameProxy';
import { GameMgr } from '#platform/procedure/GameMgr';
import { sendLoginRequests } from '#platform/procedure/sendLoginRequests';
import { DAY, MINUTE, SECOND } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { Finger } from '../Finger';
import { OtherPlayers } from '../OtherPlayers';
import {
  describeView,
  type OpenView,
  openAgain,
  type Reading,
  readAndClose,
  rememberOpenings,
  settle,
  wait,
} from '../openViews';
import { driver, enterNewWorld, page, pass, waitForRequests } from '../page';
import { findSelectable } from '../readControls';
import { startAnywhere } from '../startAnywhere';
import { buyRandomProduct, grantRandomItem } from '../surprises';

const START = Date.UTC(2026, 5, 1, 4);
/** Number of times that views are opened and compared in a run. */
const ROUNDS = 20;
/** Maximum number of taps after a view has opened, which may open dialogs above it. */
const MAX_TAPS = 3;
const MAX_EVENTS = 3;
/** Duration of the longest opening animation. */
const ANIMATION = 4 * SECOND;
/** Time until all badges are up to date after a change. */
const BADGE_DELAY = 2 * SECOND;
/** Dialog that can't be opened again: it passes its result to the view that has opened it, which is closed by then. */
const SEARCH = 'DressSearchView';
const targets = loadRows(getAwayRef).map(({ id }) => id);

/**
 * Differences that are on purpose. The comments give the reasons. A difference looks like this:
 * `BagView/lbCount: "1", reopened "2" (after a tap)`.
 */
const IGNORED: readonly RegExp[] = [
  // Badges that are lit after each login until the player opens the view: videos, travelling merchant,
  // selectable packs, and the fashion competition.
  /^badge (?:5003|5034|5062|5093) /,
  /^FashionCompetitionView\/.*\/RedPointIcon/,
  // Contests between guilds: without a guild, the client loads them only after a message about a reached reward.
  /^badge (?:3615|5050) .*: lit, off/,
  // Recruiting tasks of the first week: when they end, their icon disappears, and the badge with it.
  /^badge 5105 .*: lit, off/,
  // New goods and lottery tickets at the fair: lit until the player has opened the page since the last login.
  /^CyclicityMainView\/.*\/tab\/item[13]\/RedPointIcon/,
  // Weekly card: lit each day from midnight until the player opens its page.
  /^RechargeCardView\/.*\/tabFuncId5113\/RedPointIcon/,
  // Requests to borrow a suit: the badge only reports those that arrive while the player is online.
  /^ClothingSuitShowView\/.*\/boxAssist\/RedPointIcon/,
  // Animations: speech bubbles, income, petals, guests and busy tables, figures, outfits and passers-by that are shown
  // in turn.
  /Bubble|WordAnimation|boxAir|-busy|ActorIndustry|\/(?:outfits|boxClothes|SpokesmanShowView)\/|bg\/dress\/|\/lbGain:/,
  /^SuperFactoryNewView\/.*\/SuperFactoryPlayerItem/,
  /^LimitLotteryView\/.*\/imgSure\//,
  /^(?:NewPlotDialog|BargainBattleView|FightView|RedPackRainDialog)/,
  // Chat messages: the list only keeps the latest, and the client counts unread ones only while the player is online.
  /^ChatDialogView\/.*\/(?:listChat|listTab|guildSys\/list)\//,
  // Latest chat messages, banners that are shown in turn, and notices that appear once.
  /^MainCityView\/(?:boxBottom\/(?:boxChatPreview|changeTip)|boxPavement\/VBox\/uiRolling)/,
  // Pages that the player has turned to with a tap.
  /^(?:WishTreeView|WxSubView|VehicleDetailView|ZeroMoneyShoppingDialog|TalentRecruitView)\/.*\(after .*tap/s,
  /^DyRankActivityNewView\/.*\(after .*tap/s,
  /^(?:GlobalTalentCityView|SuperFactoryNewView|RankMain|StallRankNewView|FuncForeshowDialog)\/.*\(after .*tap/s,
  // Several reward dialogs have this name, and open one after another.
  /^ItemRewardDialog/,
  // Order of clothes, claimed rewards and tabs of ended contests: stay as they are until the view closes, so that
  // nothing moves under the player's finger.
  /^(?:DressWardrobeView|FuncForeshowDialog)\/.*\/list\//,
  /^DyRankActivityNewView\/.*\(after .*(?:time|midnight)/s,
  // Order of a play's tasks: until the next login, tasks in the same state keep the order in which they were last shown.
  /^BuildingStarScriptGagsSingleShowView\/.*\/listScriptGagsShow\//,
  // Donations for the guild feast: the server broadcasts those of simulated players once an hour.
  /^GuildFeast.*\/lblProg:/,
  // Opponents in the arena: new ones are offered after the battle that a tap has started.
  /^ArenaMainDialog\/.*\/listEnemy\/.*\(after .*tap/s,
  // Discounts in a guild bargain: passed to the view by the one that opens it.
  /^LocalGuildBargainView\/.*\/(?:list\/|lbNum|lbCount|lbCurPrice)/,
  // Money: between two messages, the client adds the income of the shops itself.
  /\/viewRes1?\/lbCount: .*[万亿]/,
  /^(?:TaskView|LeafEventView)\/.*\/viewRes1?\/lbCount/,
  // Celebration that a tap has started: the open shops lie in front of the street while it lasts.
  /^MainCityView\/.*\/building\d: .*\(after .*tap/s,
  // Marketing points: this label only appears while the number changes.
  /\/viewMarketing\/.*\/txtValue1:/,
  // Results of the last auditions, and of last week's night market: these dialogs open by themselves, once a season.
  /^(?:BuildingNewStarAuditionPumpDialog|KFStallWeekPushView)\/.*\(after .*(?:time|midnight)/s,
  // Rankings, suggested friends, and the income, stalls and last logins of other players: loaded when the view opens.
  /^\w*Rank\w*\/.*\/(?:list(?:Rank)?\/|boxLeader\/|boxOwn\/|contests\/|lbRefreshed:)/,
  /^(?:MainCityView\/.*\/tabRank|RedpacketInfoDialog\/.*\/boxRank)\//,
  /^(?:GuildMainView\/.*\/lbMakeMoney|KFStallStreetView\/.*\/KFStallStreetItem)/,
  /^(?:Friend(?:Add)?|KFStallWeekPush)View\/.*\/(?:list|imgTitle)\b/,
  // Progress of tasks about the income of invited friends: also loaded when the view opens.
  /^(?:Wx|Native)FriendInviteView\/.*\/listTask\/.*\/lbProgress/,
  // Applications to other players: simulated ones answer within a minute.
  /^OtherPlayerDescDialog\/.*\/btnAdd/,
  // Names of other players: when a guild wins a certain contest, its members get a prefix to their names.
  /: "(S\d+\.)?([^"]+)", reopened "(?:S\d+\.)?\p{Script=Han}{2}\2"/u,
  // Times such as "8 minutes ago".
  /: "\(?\d+(?:分钟|小时)前/,
  // Countdown of a few seconds.
  /^DressShareSelectDialog\/.*\/(?:boxTime|btn)/,
];

/**
 * Titles of views that open with the page or chat partner that the player viewed last, which only the client knows.
 * Another title means another page, which can't be compared.
 */
const PAGE_TITLE = /^(?:(?:VipDetailView|BargainMainView)\/.*\/lbName|ChatDialogView\/.*\/labWhoPlayerName):/;

const isFault = (difference: string): boolean => !IGNORED.some((one) => one.test(difference));

/**
 * Lets random things happen while random views are open. Then logs in again, reopens the same views, and returns all
 * texts, pictures and badges that differ.
 */
export async function findFaults(seed: number): Promise<readonly string[]> {
  const random = createSeededRandom('player', seed);
  Math.random = createSeededRandom('game', seed);
  rememberOpenings();
  try {
    await enterNewWorld(`player${seed}`, START, createSeededRandom('network', seed), (world) =>
      startAnywhere(world, random),
    );
    page.end = Number.POSITIVE_INFINITY;
    const [player] = page.world.online();
    const events = createEvents(player!, random);
    const faults: string[] = [];
    for (let round = 0; round < ROUNDS; round++) faults.push(...(await playRound(events, random)));
    return [...page.errors, ...faults];
  } finally {
    GameMgr.it.forceExitGame();
    await driver.nextFrame();
    await page.world.close();
  }
}

async function playRound(events: Events, random: () => number): Promise<string[]> {
  page.isTimeStopped = false;
  const views = await openRandomViews(random, events.tap);
  const happened = await triggerEvents(views, events, random);
  page.isTimeStopped = true;
  // Advance to the next full minute, when the server sends the player's current gold.
  page.world.clock.advance(MINUTE - (page.world.clock.now() % MINUTE));
  void syncServerTime();
  await settle(views[0]?.name, ANIMATION);
  const readings = await readAndClose(views.map(({ name }) => name));
  // After midnight, the client first loads the new activities.
  await waitForRequests();
  await pass(BADGE_DELAY);
  const badges = readBadges();
  await logInAgain();
  const faults = [...compareBadges(badges, readBadges()), ...(await compareReopened(readings))];
  return faults.map((fault) => `${fault} (after ${happened})`).filter(isFault);
}

type Events = Readonly<Record<'tap' | 'grant' | 'buy' | 'others' | 'time' | 'midnight', () => unknown>>;

function createEvents(player: Player, random: () => number): Events {
  const finger = new Finger(random, () => page.network.requests);
  const others = player.hasPast ? new OtherPlayers(player, random) : null;
  const { world } = player;
  return {
    tap: () => finger.move(),
    grant: () => grantRandomItem(player, random),
    buy: () => buyRandomProduct(player, random),
    others: () => others?.move(),
    time: () => sleep(random() ** 3 * DAY),
    midnight: () => sleep(world.clock.startOf(world.clock.dayOf() + 1) - world.clock.now()),
  };
}

/**
 * Lets time pass as if the phone had slept: the next frame comes after `ms` milliseconds. Then, the client receives all
 * messages that the server has sent meanwhile.
 */
async function sleep(ms: number): Promise<void> {
  page.isTimeStopped = true;
  page.world.clock.skip(ms);
  clock.step(ms);
  LoginGameProxy.re.onWake();
  await driver.nextFrame();
  page.isTimeStopped = false;
}

/** Opens a random game feature, sometimes with dialogs above it or another tab selected. */
async function openRandomViews(random: () => number, tap: () => unknown): Promise<OpenView[]> {
  ViewMgr.it.popAll();
  if (random() < 0.2) ViewMgr.it.push(MAIN_CITY_VIEW);
  await wait(SECOND);
  const { length } = driver.views();
  // Try another one if a game feature is locked or has nothing to show.
  for (let tries = 0; tries < targets.length && driver.views().length <= length; tries++) {
    if (GetWayMgr.it.pushMediatorOfId(pickRandom(targets, random)!)) await wait(SECOND);
  }
  for (let taps = Math.floor(random() * (MAX_TAPS + 1)); taps > 0; taps--) {
    tap();
    await wait(random() * SECOND);
  }
  const views = driver
    .views()
    .filter((name) => name !== SEARCH)
    .map(describeView);
  // Open the views again: the taps may have changed what they show, such as the page.
  await openAgain(views);
  const top = ViewMgr.it.getTop();
  const tabs = top ? [...findSelectable(top.view).values()].filter((one) => one instanceof Tab) : [];
  const tab = pickRandom(tabs, random);
  if (tab && random() < 0.7) tab.selectedIndex = Math.floor(random() * tab.items.length);
  await wait(SECOND);
  return views.filter(({ name }) => driver.views().includes(name));
}

/** Triggers random events while the views are open, and returns their names. */
async function triggerEvents(views: readonly OpenView[], events: Events, random: () => number): Promise<string[]> {
  const happened: string[] = [];
  for (let count = 1 + Math.floor(random() * MAX_EVENTS); count > 0; count--) {
    const name = random() < 0.3 ? 'tap' : (pickRandom(Object.keys(events), random) as keyof Events);
    const { requests } = page.network;
    await events[name]();
    // A tap without a request changes only what the view shows.
    if (name === 'tap' && page.network.requests === requests) await openAgain(views);
    else happened.push(name);
    await wait(random() * SECOND);
  }
  return happened;
}

/** Reloads the client's data as after a new login. */
async function logInAgain(): Promise<void> {
  const { it } = AppFacade;
  it.sendNotification(NotifyName.GameRedPointClear);
  // Keep the session, and the prices, which are loaded before the login.
  const kept = [LoginGameProxy.re, RechargeProxy.re];
  for (const proxy of it.allProxies) if (!kept.some((one) => one === proxy)) proxy.clear();
  const answers = { areThere: false };
  void sendLoginRequests(platformHooks.loginRequests()).then(() => {
    answers.areThere = true;
  });
  await driver.until(() => answers.areThere);
  it.sendNotification(NotifyName.GameRedPointInit);
  EventCenter.event(NotifyName.OPEN_GAME_VIEW);
  void RPProxy.re.sendRedPointList();
  await waitForRequests();
  // Cancel the dialogs that would open in the main city. The city itself requests data for the badges of the shops.
  ViewMgr.it.clearWaiting();
  ViewMgr.it.push(MAIN_CITY_VIEW);
  await pass(BADGE_DELAY);
  ViewMgr.it.popAll();
}

/** Compares views with what they show after a new login. */
async function compareReopened(readings: readonly Reading[]): Promise<string[]> {
  const isSame = (one: Reading | null, i: number): boolean => !one || compare(readings[i]!, [one]).length === 0;
  const quick = await openAgain(readings);
  if (quick.every(isSame)) return [];
  // Open the views twice more, slowly: what differs each time is random, and what differs no more was still loading.
  const [first, second] = [await openAgain(readings, ANIMATION), await openAgain(readings, ANIMATION)];
  return readings.flatMap((reading, i) => {
    const again = [first[i], second[i]].filter((one) => !!one);
    return again.length === 2 ? compare(reading, again, quick[i]?.controls) : [];
  });
}

/**
 * Compares a view with what it showed each time it was opened `again`. Ignores what was still the same in `quick`, the
 * first time after the login: only opening the views has changed it, such as a badge that goes off when it is seen.
 */
function compare({ name, controls }: Reading, again: readonly Reading[], quick?: Reading['controls']): string[] {
  const [first, ...others] = again.map((one) => one.controls);
  const differences = [...new Set([...controls.keys(), ...first!.keys()])].flatMap((path) => {
    const [before = '', after = ''] = [controls.get(path), first!.get(path)];
    if (isAlike(before, after) || others.some((other) => (other.get(path) ?? '') !== after)) return [];
    if (before && quick?.get(path) === before) return [];
    return [`${name}${path}: "${before}", reopened "${after}"`].filter(isFault);
  });
  return differences.some((one) => PAGE_TITLE.test(one)) ? [] : differences;
}

const NUMBER = /\d[\d.:]*/g;
/** Maximum difference between two countdowns, in seconds. */
const MAX_DELAY = 60;

/** Whether two texts are equal, apart from the seconds of a countdown or the last digits of a large amount. */
function isAlike(one: string, other: string): boolean {
  if (one === other) return true;
  if (one.replace(NUMBER, '') !== other.replace(NUMBER, '')) return false;
  const [before, after] = [one, other].map((text) => (text.match(NUMBER) ?? []).map(toNumber));
  const tolerance = (value: number): number => (one.includes(':') ? MAX_DELAY : /[万亿]/.test(one) ? value / 100 : 0);
  return before!.every((value, i) => Math.abs(value - after![i]!) <= tolerance(value));
}

/** Converts a time such as "01:30" to seconds. Other numbers stay the same. */
const toNumber = (text: string): number => text.split(':').reduce((sum, part) => sum * 60 + Number(part), 0);

/** Names of the game features that have a badge. */
const readBadges = (): string[] =>
  FunctionOpenRefMgr.it
    .getFunctionOpenRefList()
    .filter(({ refId }) => RPMgr.isShow(RPPathMgr.prePath(refId)))
    .map(({ refId, name }) => `${refId} ${name}`);

const compareBadges = (before: readonly string[], after: readonly string[]): string[] =>
  [
    ...before.filter((name) => !after.includes(name)).map((name) => `badge ${name}: lit, off after a new login`),
    ...after.filter((name) => !before.includes(name)).map((name) => `badge ${name}: off, lit after a new login`),
  ].filter(isFault);
