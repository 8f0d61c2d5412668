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
import { sendAll } from '#platform/procedure/sendAll';
import { CmdPayType } from '#protocol/net';
import { password } from '#tests/driver/enter';
import { DAY, MINUTE, SECOND } from '#world/Clock';
import { dice } from '#world/kit/chance';
import { DIAMONDS, grant, items, MONEY } from '#world/kit/goods';
import { products } from '#world/kit/products';
import { badgesOf } from '#world/kit/redPoints';
import { sellerOf } from '#world/kit/sellers';
import { profile } from '#world/logins';
import type { Player } from '#world/Player';
import { setRichStart } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import type { World } from '#world/world';
import { Finger } from './Finger';
import { differences, heldByProxies } from './held';
import { Others } from './Others';
import { driver, enterNewWorld, page, pass } from './page';

/** In China: at noon, a little before midnight, and before five, when another kind of day begins. */
const STARTS = [4, 15.97, 20.97].map((hour) => Date.UTC(2026, 5, 1) + hour * 60 * MINUTE);
const RENOWN = 100004;
const TAPS = 400;
/** By then everything on the calendar has come a second time. */
const OLDEST = 180;
const PAY_TYPES = Object.values(CmdPayType).filter((type) => typeof type === 'number');
/** What the client hears of only when it asks. */
const NOT_TOLD = [
  // Counted from what is said while she is there.
  /^ChatProxy\.unread/,
  // The view that shows it asks: how many gifts she gave, and whom she could get to know.
  /^FriendProxy\.counts/,
  /^FriendProxy\.lists\.4/,
  // Her lists tell how people are when she opens them; elsewhere they look as they did.
  /^FriendProxy\.lists\.\d+\.\d+\.base\./,
  /\.playerPersonality\b/,
  /\.playerInfo\.vipLevel$/,
  // Who asked for her friendship may think better of it: then her answer is refused, and the list asked anew.
  /^FriendProxy\.lists\.5/,
  // New until she has looked at it, or left the game.
  /^FriendProxy\.flowers\.(?:given|received)\.\d+\.isNew/,
  // It shows beside what somebody says.
  /^ChatProxy\.pranks/,
  // How often officers called for members today, the world counts when she calls, too.
  /^GuildProxy\.info\.recruitCount/,
  // Every ten minutes she hears who came to the night walk.
  /^GuildNoctivagantProxy\.members/,
  // Whom the others want as their host, she reads when she opens the feast.
  /^GuildFeastProxy\.vo\.votes\.records\.\d+\.num/,
  // How far she is with the operators' questions, she asks when she opens them.
  /^QuestionnaireProxy\.records\.\d+\.(?:isKnown|commit|reward)/,
  // What a shop sells, a view asks when it opens.
  /^ShopProxy\.known/,
  // What she drew with a wishing slip: nothing is free there or promised, so no login asks.
  /^WishTreeProxy\.pools\.pools\.3\./,
  // Others may have emptied a red packet: she reads so when she opens it.
  /^RedPacketProxy\.received\.records\.[^.]+\./,
  // New offers are made when she looks for some.
  /^InvestmentProxy\.projects\.records/,
  // Whom she could ask to rest with her.
  /^BuildingStarProxy\.rest\.free/,
  // Who else came to an audition, and how she did there.
  /^BuildingStarProxy\.audition\.(?:audition|plays)/,
  // On which day she paid first counts from the next one on, when everything is asked anew.
  /^DyFirstChargeProxy\..*\.activeTime/,
  // What her suits earn is counted when she looks.
  /^ClothingSuitShowProxy\.accRewardTime/,
  /^ClothingSuitShowProxy\.rewards/,
  // Which deal she looked at last.
  /^BargainProxy\.idx/,
  // Only this device knows that she looked at his cart.
  /^TravelMerchantProxy\.records\.\d+\.wasMet/,
  /^ActivityProxy\.records\.[12]\.culReward/,
  // Boards move while she looks elsewhere.
  /^RankProxy\.home\.lists/,
  /^RankProxy\.home\.own/,
  /^RankProxy\.ranks/,
  /^\w+Proxy\.records\.\d+\.(?:infos|\w*[rR]ank|standings)\b/,
  /^DyRankActivityProxy\.memberRanks/,
  /^KFChallenge\w*RankProxy\.records/,
  // What people say of a contest, what lies in the nest of eggs, who won at the wheel, who has been to whose feast, which
  // friends have words for her scrolls, and what the fair sells by now, she reads there.
  /^ChatProxy\.lines\.9/,
  /^DyRechargeEggProxy\.records/,
  /^DynamicTreasureProxy\.records\.\d+\.wins/,
  /^ObservatoryProxy\.records\.\d+\.feasts/,
  /^SpringProxy\.records\.\d+\.friendInfos/,
  /^CyclicityActivityProxy\.records\.\d+\.shopItem/,
  // Whoever asked her to rest may have found other company: then her answer is refused, and all of it asked anew.
  /^BuildingStarProxy\.rest\.receives/,
  // Once her shops are full nobody can be hired, which counts as done when she next does something.
  /^TaskProxy\.activities\.\d+\.tasks\.11\.102/,
  // The tables of a contest's day are read when somebody looks, and its points come only by what she does there.
  /^ActivityRankProxy\.records\.\d+\.read/,
  /^KfLimitRankProxy\.records\.\d+\.points/,
  // The pass of an observatory is no pack of its shop.
  /^ObservatoryProxy\.records\.\d+\.shopInfos\.counts\.0/,
  // Who won as a season ended is told once; of earlier ones the stage asks when she looks at them.
  /^BuildingStarProxy\.history/,
  // In which order she saw the small tasks of a play.
  /^BuildingStarProxy\.tasks\.shown/,
  // Only this device knows what she has looked at, or that a page has opened by itself today.
  /^SpringProxy\.records\.\d+\.isNewWord/,
  /^CyclicityActivityProxy\.records\.\d+\.(?:redPoint|seenPeriod|summonRed)/,
  /^PlayerProxy\.tempData\.ONE_BUY/,
  // Alarms, and a question that is on its way.
  /^ExpireTimerProxy\.due/,
  /^VipProxy\.isRequesting/,
  /^LoginGameProxy\.silentSince/,
];

export interface Report {
  /** What happened to the line. */
  readonly faults: readonly string[];
  /** Errors on the way, and where client and world differ at the end. */
  readonly found: readonly string[];
}

/** Plays the whole game once over a bad line, as the seed says. */
export async function play(seed: number): Promise<Report> {
  const name = `player${seed}`;
  Math.random = dice('game', seed);
  // In every second run the client relies on what it is told: what is forgotten there can't hide behind its questions.
  GameMgr.it.refreshGame = seed % 2 === 0 ? async () => {} : GameMgr.prototype.refreshGame;
  try {
    const prepare = (world: World): void => {
      // Each activity has its days.
      world.store.data.openTime -= Math.floor(dice('age', seed)() * OLDEST) * DAY;
      // In two of five runs she has played for long, and isn't alone.
      if (seed % 5 > 2) setRichStart(world);
    };
    await enterNewWorld(name, STARTS[seed % STARTS.length]!, dice('network', seed), prepare);
    const [player] = page.world.online();
    const faults = await tapAround(name, player!, dice('player', seed));
    await calmDown(name);
    return { faults, found: await compare(player!) };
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
  const others = player.hasPast ? new Others(player, dice('others', name)) : null;
  const finger = new Finger(random, () => network.requests);
  for (let tap = 0; tap < TAPS; tap++) {
    if (isOut()) await comeBack(name);
    finger.move();
    others?.move();
    // Best while something is on its way.
    if (random() < 0.03) network.later(random() * 300, () => faults.push(network.disturb()));
    if (random() < 0.05) surprise(player, random);
    if (random() < 0.02) buy(player, random);
    await pass(random() ** 3 * 2 * SECOND);
  }
  return faults;
}

/** Something that the player did nothing for. */
function surprise(player: Player, random: () => number): void {
  const { refId } = items[Math.floor(random() * items.length)]!;
  grant(player, [{ id: refId, count: 1 + Math.floor(random() * 20) }]);
}

/** She has paid for something that is on sale for her now, whoever sells it. */
function buy(player: Player, random: () => number): void {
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

/** At the login, or about to read that the place in the game is lost. */
const isOut = (): boolean => driver.views().includes('LoginView') || SocketMgr.it.netStatus === ENetStatus.Idle;

async function comeBack(name: string): Promise<void> {
  for (let steps = 0; isOut(); steps++) {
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

/** The line is good again, and everybody hears what is still on its way. */
async function calmDown(name: string): Promise<void> {
  const { network } = page;
  // The last fault may only be about to happen.
  await pass(SECOND);
  network.heal();
  const until = network.now + 5 * MINUTE;
  while (SocketMgr.it.netStatus !== ENetStatus.Open || !network.isOpen) {
    if (network.now > until) throw new Error('The client does not find back to the world.');
    if (isOut()) await comeBack(name);
    await driver.nextFrame();
  }
  await pass(20 * SECOND);
}

/** What the client knew, and what it learns when it asks for everything anew at the same moment. */
async function compare(player: Player): Promise<string[]> {
  const { network, world, errors } = page;
  // Some views tell the world that she has read them.
  ViewMgr.it.popAll();
  await pass(SECOND);
  page.isTimeStopped = true;
  // Once a minute the world tells how her money grew.
  world.clock.advance(MINUTE - (world.clock.now() % MINUTE));
  await network.pass(SECOND);
  // These tell of the visit before.
  const { activityNoticeSwitch, lastOfflineTime, todayFirstLogin, ...record } = profile(player);
  const found = [...errors, ...differences(GlobalData.player.vo, record), ...wrongBadges(player)];
  const known = heldByProxies();
  ViewMgr.it.popAll();
  for (const proxy of AppFacade.it.allProxies) if (!(proxy instanceof LoginGameProxy)) proxy.clear();
  const answers = { areThere: false };
  void sendAll(platformHooks.loginRequests()).then(() => (answers.areThere = true));
  await driver.until(() => answers.areThere);
  // Some ask for more once they know what runs, one after the other.
  for (let asked = 0; asked < network.requests; await pass(SECOND)) asked = network.requests;
  return [...found, ...differences(known, heldByProxies(), NOT_TOLD)];
}

/** Those that the world decides; what is closed to her calls nobody. */
function wrongBadges(player: Player): string[] {
  const lit = new Map(badgesOf(player).map(({ type, show }) => [type, show]));
  return badgeControllers
    .filter((badge) => badge instanceof ServerBadge)
    .filter(({ fnId, path, type }) => {
      const calls = lit.get(type) && !gameHooks.functionClosed(fnId);
      return calls !== undefined && calls !== RPMgr.isShow(path);
    })
    .map(({ path, type }) => `badge ${path}: ${RPMgr.isShow(path)} in the client, ${lit.get(type)} in the world`);
}
