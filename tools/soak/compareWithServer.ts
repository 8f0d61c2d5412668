import { GlobalData } from '#data/player/GlobalData';
import { badgeControllers } from '#data/redpoint/badgeControllers';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { ServerBadge } from '#data/redpoint/ServerBadge';
import { AppFacade } from '#framework/facade/AppFacade';
import { gameHooks } from '#framework/hooks';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { platformHooks } from '#platform/hooks';
import { LoginGameProxy } from '#platform/login/LoginGameProxy';
import { sendLoginRequests } from '#platform/procedure/sendLoginRequests';
import { password } from '#tests/driver/enter';
import { MINUTE, SECOND } from '#world/Clock';
import { serverBadgesOf } from '#world/kit/redPoints';
import { ownProfile } from '#world/logins';
import type { Player } from '#world/Player';
import { findDifferences, readProxyData } from './held';
import { driver, page, pass, waitForRequests } from './page';

/** Fields in which the client's data may differ from freshly requested data. The comments give the reasons. */
export const IGNORED_FIELDS = [
  // Unread chat messages: the client counts only those that arrive while the player is online.
  /^ChatProxy\.unread/,
  // Gift counts and recommended players: requested only when their view opens.
  /^FriendProxy\.counts/,
  /^FriendProxy\.lists\.4/,
  // Data of other players: may be outdated in the client until the next request.
  /^FriendProxy\.lists\.\d+\.\d+\.base\./,
  /\.playerPersonality\b/,
  /\.playerInfo\.vipLevel$/,
  // Friend requests: the client isn't notified when the sender withdraws one.
  /^FriendProxy\.lists\.5/,
  // Gifts that the player hasn't viewed yet: known only to the client, and only until the next login.
  /^FriendProxy\.flowers\.(?:given|received)\.\d+\.isNew/,
  // Pranks between players: the server broadcasts them when they happen, and never sends them again.
  /^ChatProxy\.pranks/,
  // Number of recruitment calls of the guild: the client counts only this player's, the server those of all officers.
  /^GuildProxy\.info\.recruitCount/,
  // Participants of the guild patrol: bots join every ten minutes, and also when a client requests the list.
  /^GuildNoctivagantProxy\.members/,
  // Votes for the host of the guild feast: requested only when the player opens the feast.
  /^GuildFeastProxy\.vo\.votes\.records\.\d+\.num/,
  // Progress in the questionnaire: requested only when the player opens the questionnaire.
  /^QuestionnaireProxy\.records\.\d+\.(?:isKnown|commit|reward)/,
  // Goods of a shop: requested only when the shop's view opens.
  /^ShopProxy\.known/,
  // Lottery pool 3: not requested at the login, since it has neither free draws nor guaranteed prizes.
  /^WishTreeProxy\.pools\.pools\.3\./,
  // Red packets that other players have emptied: the client learns this only when the player opens one.
  /^RedPacketProxy\.received\.records\.[^.]+\./,
  // Investment projects: the server creates new ones when the client requests the list.
  /^InvestmentProxy\.projects\.records/,
  // Friends available for the hot spring: requested only by its view.
  /^BuildingStarProxy\.rest\.free/,
  // Participants and results of an audition: requested only by its view.
  /^BuildingStarProxy\.audition\.(?:audition|plays)/,
  // Time of the first payment: needed only from the next day on, when the client requests it again.
  /^DyFirstChargeProxy\..*\.activeTime/,
  // Income of the outfit show: the server recalculates it at each request.
  /^ClothingSuitShowProxy\.(?:accRewardTime|calculatedTime)/,
  /^ClothingSuitShowProxy\.rewards/,
  // Deal that the player viewed last: known only to the client.
  /^BargainProxy\.idx/,
  // Travelling merchant: only the client knows whether the player saw the goods. Monthly cards: the gold that the
  // player missed without a card isn't broadcast.
  /^TravelMerchantProxy\.records\.\d+\.wasMet/,
  /^ActivityProxy\.records\.[12]\.culReward/,
  // Rankings: the client doesn't update them while the player isn't viewing them.
  /^RankProxy\.(?:home|across)\.(?:lists|own)/,
  /^RankProxy\.ranks/,
  /^\w+Proxy\.records\.\d+\.(?:infos|\w*[rR]ank|standings)\b/,
  /^DyRankActivityProxy\.memberRanks/,
  /^KFChallenge\w*RankProxy\.records/,
  // Data that is requested only when a view opens: the contest's chat, recharge eggs, winners at the prize wheel,
  // guests of feasts, friends who can give away words in the spring festival, and the goods of the fair.
  /^ChatProxy\.lines\.9/,
  /^DyRechargeEggProxy\.records/,
  /^DynamicTreasureProxy\.records\.\d+\.wins/,
  /^ObservatoryProxy\.records\.\d+\.feasts/,
  /^SpringProxy\.records\.\d+\.friendInfos/,
  /^CyclicityActivityProxy\.records\.\d+\.shopItem/,
  // Invitations to the hot spring: the client isn't notified when the sender has found another partner.
  /^BuildingStarProxy\.rest\.receives/,
  // Task to hire workers: also complete if no shop can hire more, but checked only at the player's next action.
  /^TaskProxy\.activities\.\d+\.tasks\.11\.102/,
  // Table rows that the client caches on first use, and contest points that it updates only after actions in the
  // contest's view.
  /^ActivityRankProxy\.records\.\d+\.cachedRows/,
  /^KfLimitRankProxy\.records\.\d+\.points/,
  // Purchase count of the observatory's paid pass: requested at the login, but never broadcast.
  /^ObservatoryProxy\.records\.\d+\.shopInfos\.counts\.0/,
  // Winners of theatre seasons: broadcast once, when a season ends. The view requests those of earlier seasons.
  /^BuildingStarProxy\.history/,
  // Ranks in the last theatre season: if the server wasn't running when the season ended, it saves them only when the
  // reward phase closes, without a broadcast.
  /^BuildingStarProxy\.main\.places/,
  // Order in which the theatre's tasks were last shown: known only to the client.
  /^BuildingStarProxy\.tasks\.shown/,
  // Badges and pages that the player has already seen: the client forgets them at the next login.
  /^SpringProxy\.records\.\d+\.isNew(?:Word|Record)/,
  /^CyclicityActivityProxy\.records\.\d+\.(?:redPoint|seenPeriod|summonRed)/,
  /^PlayerProxy\.tempData\.ONE_BUY/,
  // Friendship values in the list of exchanged flowers: the client updates them only when it shows the list.
  /^FriendProxy\.flowers\.exchanges\.\d+\.friendValue/,
  // Wilted flowers: the client leaves them out only when it uses the list.
  /^IndustryProxy\.flowers\.effects\.records\.\d+\.effectRecord/,
  // Timers and running requests of the client: they depend on the moment, not on data from the server.
  /^ExpireTimerProxy\.due/,
  /^VipProxy\.isRequesting/,
  /^FeastProxy\.records\.\d+\.bossSince/,
  /^LoginGameProxy\.silentSince/,
];

/** Whether the client is at the login, or about to show that the connection is closed for good. */
export const isLoggedOut = (): boolean =>
  driver.views().includes('LoginView') || SocketMgr.it.netStatus === ENetStatus.Idle;

export async function returnToGame(name: string): Promise<void> {
  for (let steps = 0; isLoggedOut(); steps++) {
    const top = driver.views().at(-1);
    if (steps > 20) throw new Error(`The player could not log in again. Open views: ${driver.views()}`);
    if (top === 'AccountDialog') {
      await driver.type('inputUsername', name);
      await driver.type('inputPassword', password);
    }
    await driver.tap(top === 'AccountDialog' || top === 'LoginView' ? 'btnLogin' : 'btnConfirm').catch(() => {});
    await pass(5 * SECOND);
  }
}

/** Ends all simulated network faults, and waits until the client has reconnected and received all pending messages. */
export async function waitForReconnect(name: string): Promise<void> {
  const { network } = page;
  // Wait for the last network fault, which may still be scheduled.
  await pass(SECOND);
  network.heal();
  const until = network.now + 5 * MINUTE;
  while (SocketMgr.it.netStatus !== ENetStatus.Open || !network.isOpen) {
    if (network.now > until)
      throw new Error('The client did not reconnect after the simulated network faults had ended.');
    if (isLoggedOut()) await returnToGame(name);
    await driver.nextFrame();
  }
  await pass(20 * SECOND);
}

/**
 * Compares the client's data with the result of a complete reload. Returns the differences and all errors of the run.
 */
export async function compareWithServer(player: Player): Promise<string[]> {
  const { network, world, errors } = page;
  // Close all views first: some views send a request when they close.
  ViewMgr.it.popAll();
  await pass(SECOND);
  page.isTimeStopped = true;
  // Advance to the next full minute, when the server sends the player's current gold.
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
  await waitForRequests();
  return [...found, ...findDifferences(known, readProxyData(), IGNORED_FIELDS)];
}

/** Lists the badges that the client shows differently from the server. Badges of locked game features must be off. */
function wrongBadges(player: Player): string[] {
  const lit = new Map(serverBadgesOf(player).map(({ type, show }) => [type, show]));
  return badgeControllers
    .filter((badge) => badge instanceof ServerBadge)
    .filter(({ fnId, path, type }) => {
      // The client itself lights the badges of two outfit events while the player has items to use there.
      if (RPMgr.isShow(RPPathMgr.p2(path, 'item'))) return false;
      const calls = lit.get(type) && !gameHooks.functionClosed(fnId);
      return calls !== undefined && calls !== RPMgr.isShow(path);
    })
    .map(({ path, type }) => `badge ${path}: ${RPMgr.isShow(path)} in the client, ${lit.get(type)} on the server`);
}
