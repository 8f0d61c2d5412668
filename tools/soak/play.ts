import { GlobalData } from '#data/player/GlobalData';
import { badgeControllers } from '#data/redpoint/badgeControllers';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ServerBadge } from '#data/redpoint/ServerBadge';
import { AppFacade } from '#framework/facade/AppFacade';
import { gameHooks } from '#framework/hooks';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { pickRandom } from '#framework/util/pickRandom';
import { ViewMgr } from '#framework/view/ViewMgr';
import { platformHooks } from '#platform/hooks';
import { LoginGameProxy } from '#platform/login/LoginGameProxy';
import { GameMgr } from '#platform/procedure/GameMgr';
import { sendLoginRequests } from '#platform/procedure/sendLoginRequests';
import { CmdPayType } from '#protocol/net';
import { password } from '#tests/driver/enter';
import { DAY, MINUTE, SECOND } from '#world/Clock';
import { dice } from '#world/kit/chance';
import { DIAMONDS, grant, items, MONEY } from '#world/kit/goods';
import { products } from '#world/kit/products';
import { serverBadgesOf } from '#world/kit/redPoints';
import { sellerOf } from '#world/kit/sellers';
import { ownProfile } from '#world/logins';
import type { Player } from '#world/Player';
import { setRichStart } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import type { World } from '#world/world';
import { Finger } from './Finger';
import { findDifferences, readProxyData } from './held';
import { OtherPlayers } from './OtherPlayers';
import { driver, enterNewWorld, page, pass } from './page';

/** Start times in China: 12:00, 23:58 and 04:58. */
const STARTS = [4, 15.97, 20.97].map((hour) => Date.UTC(2026, 5, 1) + hour * 60 * MINUTE);
const RENOWN = 100004;
const TAPS = 400;
/** Maximum age of the server in days. By then, all activities of the calendar have taken place twice. */
const MAX_SERVER_AGE = 180;
const PAY_TYPES = Object.values(CmdPayType).filter((type) => typeof type === 'number');
/** Fields that may differ, mostly because the client receives them only when it requests them. */
const IGNORED_FIELDS = [
  // The client counts messages that arrive while the player is online.
  /^ChatProxy\.unread/,
  // Gift counts and recommended players are requested by their view.
  /^FriendProxy\.counts/,
  /^FriendProxy\.lists\.4/,
  // Data of other players is as old as the last request for it.
  /^FriendProxy\.lists\.\d+\.\d+\.base\./,
  /\.playerPersonality\b/,
  /\.playerInfo\.vipLevel$/,
  // Other players can withdraw friend requests. Answering one is then refused, and the client reloads the list.
  /^FriendProxy\.lists\.5/,
  // Gifts count as new until the player has seen them or left the game.
  /^FriendProxy\.flowers\.(?:given|received)\.\d+\.isNew/,
  // Pranks are broadcast when they happen, and shown beside chat messages.
  /^ChatProxy\.pranks/,
  // The client counts only this player's calls for new members, the server those of all officers.
  /^GuildProxy\.info\.recruitCount/,
  // Bots join the guild patrol every ten minutes, and also whenever a client requests it.
  /^GuildNoctivagantProxy\.members/,
  // Other members' votes for the host are requested when the player opens the feast.
  /^GuildFeastProxy\.vo\.votes\.records\.\d+\.num/,
  // Progress in the questionnaire is requested when the player opens it.
  /^QuestionnaireProxy\.records\.\d+\.(?:isKnown|commit|reward)/,
  // The goods of a shop are requested when its view opens.
  /^ShopProxy\.known/,
  // The login doesn't request this pool, since it has neither free draws nor guaranteed prizes.
  /^WishTreeProxy\.pools\.pools\.3\./,
  // Other players may have emptied a red packet. The client learns this when the player opens it.
  /^RedPacketProxy\.received\.records\.[^.]+\./,
  // The server creates new investment projects when the client requests the list.
  /^InvestmentProxy\.projects\.records/,
  // Friends who can be invited to the hot spring are requested by the view.
  /^BuildingStarProxy\.rest\.free/,
  // Participants and results of an audition are requested by its view.
  /^BuildingStarProxy\.audition\.(?:audition|plays)/,
  // The time of the first payment matters only from the next day on, when the client requests it again.
  /^DyFirstChargeProxy\..*\.activeTime/,
  // The server calculates the income of the outfit show when the client requests it.
  /^ClothingSuitShowProxy\.accRewardTime/,
  /^ClothingSuitShowProxy\.rewards/,
  // The deal that the player viewed last is known only to the client.
  /^BargainProxy\.idx/,
  // Whether the player has seen the merchant's goods is known only to the client. Savings of monthly cards grow without
  // a broadcast.
  /^TravelMerchantProxy\.records\.\d+\.wasMet/,
  /^ActivityProxy\.records\.[12]\.culReward/,
  // Rankings change while the player doesn't view them.
  /^RankProxy\.home\.lists/,
  /^RankProxy\.home\.own/,
  /^RankProxy\.ranks/,
  /^\w+Proxy\.records\.\d+\.(?:infos|\w*[rR]ank|standings)\b/,
  /^DyRankActivityProxy\.memberRanks/,
  /^KFChallenge\w*RankProxy\.records/,
  // Requested when the player opens the view: the contest's chat, recharge eggs, winners at the prize wheel, guests of
  // feasts, friends' words for scrolls, and the goods of the fair.
  /^ChatProxy\.lines\.9/,
  /^DyRechargeEggProxy\.records/,
  /^DynamicTreasureProxy\.records\.\d+\.wins/,
  /^ObservatoryProxy\.records\.\d+\.feasts/,
  /^SpringProxy\.records\.\d+\.friendInfos/,
  /^CyclicityActivityProxy\.records\.\d+\.shopItem/,
  // The player who sent an invitation may have found another partner. Accepting it is then refused, and the client
  // reloads everything.
  /^BuildingStarProxy\.rest\.receives/,
  // The task to hire workers counts as done when all shops are full, but the server checks this only at the player's
  // next action.
  /^TaskProxy\.activities\.\d+\.tasks\.11\.102/,
  // Table rows are cached when a view first reads them. The client updates contest points only after actions in the
  // contest's view.
  /^ActivityRankProxy\.records\.\d+\.read/,
  /^KfLimitRankProxy\.records\.\d+\.points/,
  // The server lists the observatory's pass as shop item 0, but doesn't broadcast it as one.
  /^ObservatoryProxy\.records\.\d+\.shopInfos\.counts\.0/,
  // The winners of a season are broadcast once, when it ends. Those of earlier seasons are requested by the view.
  /^BuildingStarProxy\.history/,
  // The order in which the theatre's tasks were last shown is known only to the client.
  /^BuildingStarProxy\.tasks\.shown/,
  // After a login, the client doesn't know which badges and pages the player has already seen.
  /^SpringProxy\.records\.\d+\.isNewWord/,
  /^CyclicityActivityProxy\.records\.\d+\.(?:redPoint|seenPeriod|summonRed)/,
  /^PlayerProxy\.tempData\.ONE_BUY/,
  // Timers, and the state of requests that are still running.
  /^ExpireTimerProxy\.due/,
  /^VipProxy\.isRequesting/,
  /^LoginGameProxy\.silentSince/,
];

export interface RunReport {
  /** Names of the network faults that occurred. */
  readonly faults: readonly string[];
  /** Errors during the run, and differences between client and server at the end. */
  readonly found: readonly string[];
}

/** Plays one run with random taps over an unreliable connection. All random decisions depend on the seed. */
export async function play(seed: number): Promise<RunReport> {
  const name = `player${seed}`;
  Math.random = dice('game', seed);
  // Even seeds don't reload the data after a reconnect, since that would hide missing broadcasts.
  GameMgr.it.refreshGame = seed % 2 === 0 ? async () => {} : GameMgr.prototype.refreshGame;
  try {
    const prepare = (world: World): void => {
      // The age of the server decides which activities are running.
      world.store.data.openTime -= Math.floor(dice('age', seed)() * MAX_SERVER_AGE) * DAY;
      // In two of five runs, the player starts with much progress, and other players are active.
      if (seed % 5 > 2) setRichStart(world);
    };
    await enterNewWorld(name, STARTS[seed % STARTS.length]!, dice('network', seed), prepare);
    const [player] = page.world.online();
    const faults = await tapAround(name, player!, dice('player', seed));
    await waitForReconnect(name);
    return { faults, found: await compareWithServer(player!) };
  } finally {
    GameMgr.it.forceExitGame();
    await driver.nextFrame();
    await page.world.close();
  }
}

async function tapAround(name: string, player: Player, random: () => number): Promise<string[]> {
  const { network } = page;
  const upTo = (digits: number): number => Math.floor(10 ** (random() * digits));
  grant(player, [
    { id: MONEY, count: upTo(9) },
    { id: DIAMONDS, count: upTo(5) },
    { id: RENOWN, count: upTo(5) },
  ]);
  page.isTimeStopped = false;
  const faults: string[] = [];
  const others = player.hasPast ? new OtherPlayers(player, dice('others', name)) : null;
  const finger = new Finger(random, () => network.requests);
  for (let tap = 0; tap < TAPS; tap++) {
    if (isLoggedOut()) await returnToGame(name);
    finger.move();
    others?.move();
    // Delay the fault slightly, so that it is likely to happen while messages are on their way.
    if (random() < 0.03) network.later(random() * 300, () => faults.push(network.disturb()));
    if (random() < 0.05) grantRandomItem(player, random);
    if (random() < 0.02) buyRandomProduct(player, random);
    await pass(random() ** 3 * 2 * SECOND);
  }
  return faults;
}

/** Grants a random item without an action of the player. */
function grantRandomItem(player: Player, random: () => number): void {
  const { refId } = items[Math.floor(random() * items.length)]!;
  grant(player, [{ id: refId, count: 1 + Math.floor(random() * 20) }]);
}

/** Simulates the payment for a random product that is currently on sale for the player. */
function buyRandomProduct(player: Player, random: () => number): void {
  for (let tries = 0; tries < 1000; tries++) {
    const payType = pickRandom(PAY_TYPES, random)!;
    const productId = pickRandom(products, random)!.payConfig.rechargeId;
    const param = random() < 0.3 ? '' : `${1 + Math.floor(random() * 40)}`;
    if (sellerOf(payType)?.check(player, { productId, param })) {
      simulatePayment(player, productId, payType, param);
      return;
    }
  }
}

/** Whether the client is at the login, or about to show that the connection is closed for good. */
const isLoggedOut = (): boolean => driver.views().includes('LoginView') || SocketMgr.it.netStatus === ENetStatus.Idle;

async function returnToGame(name: string): Promise<void> {
  for (let steps = 0; isLoggedOut(); steps++) {
    const top = driver.views().at(-1);
    if (steps > 20) throw new Error(`No way back into the game from ${driver.views()}`);
    if (top === 'AccountDialog') {
      await driver.type('inputUsername', name);
      await driver.type('inputPassword', password);
    }
    await driver.tap(top === 'AccountDialog' || top === 'LoginView' ? 'btnLogin' : 'btnConfirm').catch(() => {});
    await pass(5 * SECOND);
  }
}

/** Ends all network faults. Waits until the client has reconnected and received all pending messages. */
async function waitForReconnect(name: string): Promise<void> {
  const { network } = page;
  // The last fault may still be scheduled.
  await pass(SECOND);
  network.heal();
  const until = network.now + 5 * MINUTE;
  while (SocketMgr.it.netStatus !== ENetStatus.Open || !network.isOpen) {
    if (network.now > until) throw new Error('The client does not find back to the world.');
    if (isLoggedOut()) await returnToGame(name);
    await driver.nextFrame();
  }
  await pass(20 * SECOND);
}

/** Compares the client's data with the data that it receives when it requests everything again at the same moment. */
async function compareWithServer(player: Player): Promise<string[]> {
  const { network, world, errors } = page;
  // Close all views first: some tell the server what the player has read.
  ViewMgr.it.popAll();
  await pass(SECOND);
  page.isTimeStopped = true;
  // The server sends the player's current gold once a minute.
  world.clock.advance(MINUTE - (world.clock.now() % MINUTE));
  await network.pass(SECOND);
  // Leave out these fields, which refer to the previous session.
  const { activityNoticeSwitch, lastOfflineTime, todayFirstLogin, ...record } = ownProfile(player);
  const found = [...errors, ...findDifferences(GlobalData.player.vo, record), ...wrongBadges(player)];
  const known = readProxyData();
  ViewMgr.it.popAll();
  for (const proxy of AppFacade.it.allProxies) if (!(proxy instanceof LoginGameProxy)) proxy.clear();
  const answers = { areThere: false };
  void sendLoginRequests(platformHooks.loginRequests()).then(() => (answers.areThere = true));
  await driver.until(() => answers.areThere);
  // Some features send further requests once they know the running activities.
  for (let asked = 0; asked < network.requests; await pass(SECOND)) asked = network.requests;
  return [...found, ...findDifferences(known, readProxyData(), IGNORED_FIELDS)];
}

/** Lists the badges that the client shows differently from the server. Badges of locked functions must be off. */
function wrongBadges(player: Player): string[] {
  const lit = new Map(serverBadgesOf(player).map(({ type, show }) => [type, show]));
  return badgeControllers
    .filter((badge) => badge instanceof ServerBadge)
    .filter(({ fnId, path, type }) => {
      const calls = lit.get(type) && !gameHooks.functionClosed(fnId);
      return calls !== undefined && calls !== RPMgr.isShow(path);
    })
    .map(({ path, type }) => `badge ${path}: ${RPMgr.isShow(path)} in the client, ${lit.get(type)} in the world`);
}
