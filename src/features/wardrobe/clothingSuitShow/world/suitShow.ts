import { vipLevelRef } from '#features/payments/vip/tables';
import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { hasSuit } from '#features/wardrobe/dress/world/dress';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdClothingSuitShowHelp, CmdClothingSuitShowInfo } from '#protocol/net';
import { DAY, FIRST_MONDAY, HOUR, MINUTE, nextOccurrence } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { suitRows } from '#world/kit/clothes';
import { definePlayerState, defineServerState } from '#world/kit/defineState';
import { blockedPlayersOf, requireNotBlocked } from '#world/kit/friends';
import { grant, itemVO } from '#world/kit/goods';
import { competitorsOnServer, contactOrder, playersOnServer, requirePlayer } from '#world/kit/people';
import { createRankingBoard } from '#world/kit/ranks';
import { defineReaction } from '#world/kit/reactions';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import { defineRepeatingEvent } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import * as show from '../SuitShowRules';
import * as tables from '../tables';

const themes = loadRows(tables.clothingSuitShowRef);
const seats = loadRows(tables.clothingSuitShowSeatRef);
const vips = loadRows(vipLevelRef);
const THEME_DURATION = loadRows(tables.clothingSuitShowConfigRef).get(1)!.cycleDay * DAY;
const THEME_SEATS = seats.filter(({ type }) => type === show.SeatType.theme).length;

const MAX_ANSWER_DELAY = 50_000;
const MAX_OFFERS = 12;

/** Suit on a display stand. `owner` is the lender's id if the suit is borrowed. */
interface Seated {
  readonly suit: number;
  readonly owner?: number;
}

interface Show {
  /** Start time of the theme that was running when this show was last updated. */
  theme: number;
  /** Time up to which the income has been counted. 0 if the player has never used the suit show. */
  since: number;
  waiting: show.UncollectedIncome;
  /** Suits on the display stands, by theme id and seat id. */
  readonly on: Record<number, Record<number, Seated>>;
  /** Income per minute at the end of the previous theme, for the ranking of that theme. */
  last: number;
}

const shows = definePlayerState<Show>('suitShow', () => ({
  theme: 0,
  since: 0,
  waiting: { minutes: 0, count: 0 },
  on: {},
  last: 0,
}));

interface BorrowRequest {
  readonly from: number;
  readonly to: number;
  readonly suit: number;
  isAgreed: boolean;
  /** Whether the suit's owner has been notified of this request to borrow the suit. */
  isSeen: boolean;
}

/** Requests of all players on a server to borrow suits. Deleted when a new theme begins. */
const borrowRequests = defineServerState('suitWishes', () => ({ theme: 0, all: [] as BorrowRequest[] }));

const minuteOf = (time: number): number => time - (time % MINUTE);

const themeStart = ({ clock }: World): number =>
  nextOccurrence(THEME_DURATION, clock.now(), FIRST_MONDAY) - THEME_DURATION;
/** Theme that begins at this time. The themes take turns. */
const themeOf = (began: number): show.SuitShowTheme =>
  themes[Math.round((began - nextOccurrence(THEME_DURATION, 0, FIRST_MONDAY)) / THEME_DURATION) % themes.length]!;
const runningTheme = (world: World): show.SuitShowTheme => themeOf(themeStart(world));

const globalInfo = (world: World) => ({
  type: runningTheme(world).clothingSuitShowRefId,
  startTime: themeStart(world),
});

function borrowRequestsOf(player: Player): BorrowRequest[] {
  const own = borrowRequests(player);
  const theme = themeStart(player.world);
  if (own.theme < theme) Object.assign(own, { theme, all: [] });
  return own.all;
}

// Owned, borrowed and displayed suits

/**
 * Whether a player or bot owns a suit. Bots own a fixed selection: the higher a bot's identity level (social rank), the
 * better the suits.
 */
const ownsSuit = (player: Player, suit: number): boolean =>
  player.isNeighbour
    ? (suitRows.get(suit)?.order ?? 0) <= Math.max(2, player.record.identityRefId) && (player.id + suit * 3) % 5 < 3
    : hasSuit(player, suit);
const ownedSuits = (player: Player) => suitRows.filter(({ refId }) => ownsSuit(player, refId));

const borrowedSuits = (player: Player): show.BorrowedSuit[] =>
  borrowRequestsOf(player)
    .filter(({ from, isAgreed }) => isAgreed && from === player.id)
    .flatMap(({ to: owner, suit: id }) => {
      const suit = suitRows.get(id);
      return suit ? { owner, suit } : [];
    });

const bestOf = (player: Player, theme: show.SuitShowTheme) =>
  show.selectBestSuits(theme, seats, ownedSuits(player), borrowedSuits(player));

/** Suits that a player displays for a theme, by seat id. Bots always display their best suits. */
function suitsOnSeats(player: Player, theme: show.SuitShowTheme): Record<number, Seated> {
  if (player.isNeighbour) return Object.fromEntries(bestOf(player, theme).map(({ seat, ...one }) => [seat, one]));
  return shows(player).on[theme.clothingSuitShowRefId] ?? {};
}

function totalBonus(player: Player, theme: show.SuitShowTheme): number {
  const on = Object.values(suitsOnSeats(player, theme)).flatMap(({ suit }) => suitRows.get(suit) ?? []);
  return show.sumSuitBonuses(on.map((suit) => ({ bonus: show.suitBonus(theme, suit) })));
}
const playerIncomeRate = (player: Player, theme: show.SuitShowTheme): number =>
  show.incomeRate(theme, totalBonus(player, theme));

// Income from the suits on display, which accumulates for a limited number of minutes (`limitOf`)

const limitOf = ({ record }: Player): number => vips.get(record.vipLevel)?.fashionShowCanRewardMaxMinutes ?? 0;

/** Adds the income up to the time `until`, based on the suits that are on display now. */
function countIncome(player: Player, own: Show, theme: show.SuitShowTheme, until: number): void {
  const passed = Math.floor((minuteOf(until) - minuteOf(own.since)) / MINUTE);
  own.waiting = show.accrueIncome(own.waiting, passed, playerIncomeRate(player, theme), limitOf(player));
  own.since = until;
}

/**
 * Updates and returns the player's show: adds the income up to now, and returns borrowed suits if their theme has
 * ended.
 */
function updateShow(player: Player): Show {
  const own = shows(player);
  const { world } = player;
  const now = world.clock.now();
  const began = themeStart(world);
  if (own.since === 0) Object.assign(own, { since: now, theme: began });
  for (; own.theme < began; own.theme += THEME_DURATION) {
    const theme = themeOf(own.theme);
    countIncome(player, own, theme, own.theme + THEME_DURATION);
    own.last = playerIncomeRate(player, theme);
    for (const on of Object.values(own.on)) {
      for (const [seat, { owner }] of Object.entries(on)) if (owner) delete on[Number(seat)];
    }
  }
  countIncome(player, own, themeOf(began), now);
  return own;
}

/**
 * Returns the player's show with up-to-date income. Call this before changing the suits on display, since the old suits
 * determine the income up to now.
 */
function requireShow(player: Player): Show {
  requireFeatureOpen(player, eOpenRefId.fashionShow);
  return updateShow(player);
}

// Messages to the client

const showInfo = (player: Player, theme: show.SuitShowTheme): MessageBody<CmdClothingSuitShowInfo> => {
  const on = suitsOnSeats(player, theme);
  return {
    type: theme.clothingSuitShowRefId,
    seatInfos: seats.map(({ clothingSuitShowSeatRefId: seatRefId }) => {
      const one = on[seatRefId];
      if (!one) return { seatRefId, playerId: show.NO_OWNER };
      const owner = one.owner ? requirePlayer(player.world, one.owner) : player;
      return { seatRefId, playerId: owner.id, suitRefId: one.suit, playerName: owner.record.nickname };
    }),
  };
};

/**
 * Income data for the client. `calculatedTime` is the time at which the uncollected income started to accumulate: the
 * client's countdown to the income limit starts there.
 */
const incomeInfo = ({ waiting, since }: Show, theme: show.SuitShowTheme) => ({
  calculatedTime: minuteOf(since) - waiting.minutes * MINUTE,
  accRewardTime: waiting.minutes,
  rewards: [itemVO({ id: show.themeIncome(theme).id, count: Math.floor(waiting.count) })],
});

const showResponse = (player: Player, own: Show, theme: show.SuitShowTheme) => ({
  showInfo: showInfo(player, theme),
  ...incomeInfo(own, runningTheme(player.world)),
});

const borrowRequestVO = (
  { world }: Player,
  { from, to, suit, isAgreed }: BorrowRequest,
): MessageBody<CmdClothingSuitShowHelp> => ({
  askPlayerId: from,
  askName: requirePlayer(world, from).record.nickname,
  targetId: to,
  suitRefId: suit,
  isAgree: isAgreed,
});
const sentRequests = (player: Player) =>
  borrowRequestsOf(player)
    .filter(({ from }) => from === player.id)
    .map((wish) => borrowRequestVO(player, wish));
/**
 * Requests of other players to borrow suits from this player. Leaves out unanswered requests of players who can't
 * borrow any more suits.
 */
const receivedRequests = (player: Player) =>
  borrowRequestsOf(player)
    .filter(({ from, to, isAgreed }) => to === player.id && (isAgreed || canBorrow(requirePlayer(player.world, from))))
    .map((wish) => borrowRequestVO(player, wish));
const sendBorrowRequests = (player: Player): void =>
  player.tell(CmdCode.ClothingSuitShowHelpChangeBc, { ask: sentRequests(player), receive: receivedRequests(player) });

/** Notifies the owner of new requests to borrow a suit, once for each request. The client then shows a badge. */
function notifyOwner(player: Player): void {
  const news = borrowRequestsOf(player).filter(({ to, isSeen }) => to === player.id && !isSeen);
  if (news.length === 0 || !player.isOnline) return;
  for (const wish of news) wish.isSeen = true;
  player.tell(CmdCode.ClothingSuitShowReceiveBc, {});
}

// Offers to lend suits, and requests to borrow them

/** Whether the player can borrow another suit. The limit is the number of theme stands. */
const canBorrow = (player: Player): boolean => borrowedSuits(player).length < THEME_SEATS;

const isLentTo = (player: Player, owner: number, suit: number): boolean =>
  borrowedSuits(player).some((one) => one.owner === owner && one.suit.refId === suit);

/** Whether the player or bot can lend suits. Players can't answer requests before they have unlocked the suit show. */
const canLend = (player: Player): boolean => player.isNeighbour || isFeatureOpen(player, eOpenRefId.fashionShow);

/**
 * Suits that the player can borrow, at most one from each owner. Active players come before bots, and suits that the
 * player lacks before others. If the player has reached the borrowing limit, lists only the suits that are already
 * borrowed.
 */
function offersTo(player: Player) {
  const { world, record } = player;
  const theme = runningTheme(world);
  return competitorsOnServer(world, record.serverId)
    .filter((one) => one !== player && canLend(one) && !blockedPlayersOf(one).includes(player))
    .flatMap((one) => {
      const fitting = ownedSuits(one).filter((suit) => show.fitsTheme(theme, suit));
      const suit = fitting[one.id % fitting.length];
      return suit ? { one, suit } : [];
    })
    .sort(
      (a, b) =>
        contactOrder(a.one) - contactOrder(b.one) ||
        Number(ownsSuit(player, a.suit.refId)) - Number(ownsSuit(player, b.suit.refId)) ||
        b.suit.clothingSuitShowBuff - a.suit.clothingSuitShowBuff,
    )
    .slice(0, MAX_OFFERS)
    .filter(({ one, suit }) => canBorrow(player) || isLentTo(player, one.id, suit.refId))
    .map(({ one, suit }) => ({ targetId: one.id, targetName: one.record.nickname, suitRefId: suit.refId }));
}

function addBorrowRequest(from: Player, to: Player, suit: number): void {
  borrowRequestsOf(from).push({ from: from.id, to: to.id, suit, isAgreed: false, isSeen: false });
  sendBorrowRequests(to);
  notifyOwner(to);
}

function answerBorrowRequest(owner: Player, from: number, suit: number, isAgreed: boolean): void {
  const all = borrowRequestsOf(owner);
  const own = all.find((one) => one.to === owner.id && one.from === from && one.suit === suit && !one.isAgreed);
  if (!own) throw new Refusal('这件事已经有了答复');
  const asker = requirePlayer(owner.world, from);
  if (isAgreed && !canBorrow(asker)) throw new Refusal('她已经借够了');
  if (isAgreed) own.isAgreed = true;
  else all.splice(all.indexOf(own), 1);
  sendBorrowRequests(asker);
}

const lend = defineReaction('lendSuit', (owner, { from, suit }: { readonly from: number; readonly suit: number }) => {
  const isWaiting = borrowRequestsOf(owner).some(
    (one) => one.from === from && one.to === owner.id && one.suit === suit,
  );
  if (isWaiting) answerBorrowRequest(owner, from, suit, canBorrow(requirePlayer(owner.world, from)));
});

// Rankings by income per minute, for bots and for players who have used the suit show

const hasShow = (player: Player): boolean => shows(player).since > 0;

/** Updates and returns the player's show. Returns null if the player has never used the suit show. */
const updateExistingShow = (player: Player): Show | null => (hasShow(player) ? updateShow(player) : null);

const board = createRankingBoard((player) =>
  player.isNeighbour || updateExistingShow(player) ? playerIncomeRate(player, runningTheme(player.world)) : 0,
);
const lastBoard = createRankingBoard((player) =>
  player.isNeighbour
    ? playerIncomeRate(player, themeOf(themeStart(player.world) - THEME_DURATION))
    : (updateExistingShow(player)?.last ?? 0),
);

// Handlers of the client's requests, and their helpers

function requireTheme(type: number): show.SuitShowTheme {
  const theme = themes.get(type);
  if (!theme) throw new Refusal('没有这个主题');
  return theme;
}

function putOn(player: Player, theme: show.SuitShowTheme, seatId: number, suitId: number, owner: number): void {
  const [seat, suit] = [seats.get(seatId), suitRows.get(suitId)];
  if (!seat || !suit) throw new Refusal('这里没有秀台');
  const isLent = owner > 0 && owner !== player.id;
  const isOnTheme = seat.type === show.SeatType.theme;
  if (isLent && !isLentTo(player, owner, suitId)) throw new Refusal('她还没有答应借给你');
  if (!isLent && !ownsSuit(player, suitId)) throw new Refusal('集齐这一套才能上台');
  if (isOnTheme ? !isLent && !show.fitsTheme(theme, suit) : isLent) throw new Refusal('这套衣裳上不了这个秀台');
  const on = (shows(player).on[theme.clothingSuitShowRefId] ??= {});
  const one: Seated = { suit: suitId, ...(isLent && { owner }) };
  if (Object.values(on).some((other) => other.suit === one.suit && other.owner === one.owner)) {
    throw new Refusal('这套衣裳已经在台上了');
  }
  on[seatId] = one;
  recordAction(player, 'suitShow');
}

export const requestHandlers: Handlers = {
  [CmdCode.ClothingSuitShowInfo]: (player) => {
    const { world } = player;
    if (!isFeatureOpen(player, eOpenRefId.fashionShow)) return { globalInfo: globalInfo(world) };
    const own = updateShow(player);
    notifyOwner(player);
    return {
      globalInfo: globalInfo(world),
      showInfo: themes.map((theme) => showInfo(player, theme)),
      ...incomeInfo(own, runningTheme(world)),
      ask: sentRequests(player),
    };
  },
  [CmdCode.ClothingSuitShowPutOn]: (player, { type, seatId, suitRefId, targetId }) => {
    const [own, theme] = [requireShow(player), requireTheme(type)];
    putOn(player, theme, seatId, suitRefId, targetId);
    return showResponse(player, own, theme);
  },
  [CmdCode.ClothingSuitShowPutOff]: (player, { type, seatId }) => {
    const [own, theme] = [requireShow(player), requireTheme(type)];
    const on = own.on[type];
    if (!on?.[seatId]) throw new Refusal('这个秀台空着');
    delete on[seatId];
    return showResponse(player, own, theme);
  },
  [CmdCode.ClothingSuitShowOneKeyPutOn]: (player, { type }) => {
    const [own, theme] = [requireShow(player), requireTheme(type)];
    const best = bestOf(player, theme);
    if (best.length === 0) throw new Refusal('还没有能上台的衣裳，先集齐一套吧');
    // Keep the suits on display unless the automatic selection has a higher bonus.
    if (show.sumSuitBonuses(best) > totalBonus(player, theme)) {
      const before = own.on[type] ?? {};
      const changed = best.filter(({ seat, suit, owner }) => {
        const last = before[seat];
        return last?.suit !== suit || (last.owner ?? 0) !== (owner ?? 0);
      });
      own.on[type] = Object.fromEntries(best.map(({ seat, suit, owner }) => [seat, { suit, ...(owner && { owner }) }]));
      recordAction(player, 'suitShow', changed.length);
    }
    return showResponse(player, own, theme);
  },
  [CmdCode.ClothingSuitShowGainReward]: (player) => {
    const own = requireShow(player);
    const count = Math.floor(own.waiting.count);
    if (count === 0) throw new Refusal('还没有收益，过一会儿再来');
    const { id } = show.themeIncome(runningTheme(player.world));
    own.waiting = { minutes: 0, count: 0 };
    const { calculatedTime, accRewardTime } = incomeInfo(own, runningTheme(player.world));
    return { calculatedTime, accRewardTime, reward: grant(player, [{ id, count }]) };
  },

  [CmdCode.ClothingSuitShowHelpInfo]: (player) => {
    requireShow(player);
    return { ask: sentRequests(player), receive: receivedRequests(player), chooseInfo: offersTo(player) };
  },
  [CmdCode.ClothingSuitShowAskForHelp]: (player, { targetId, suitRefId }) => {
    requireShow(player);
    const owner = requirePlayer(player.world, targetId);
    if (owner === player || owner.record.serverId !== player.record.serverId) throw new Refusal('不能向她借');
    requireNotBlocked(player, owner);
    if (!ownsSuit(owner, suitRefId)) throw new Refusal('她没有这套衣裳');
    if (!canBorrow(player)) throw new Refusal('已经借够了，下个主题再来');
    const isKnown = borrowRequestsOf(player).some(
      ({ from, to, suit }) => from === player.id && to === targetId && suit === suitRefId,
    );
    if (isKnown) throw new Refusal('已经问过她了');
    addBorrowRequest(player, owner, suitRefId);
    lend(owner, { from: player.id, suit: suitRefId }, MAX_ANSWER_DELAY);
    return { ask: sentRequests(player) };
  },
  [CmdCode.ClothingSuitShowHelpOperate]: (player, { agree, askId, suitRefId }) => {
    requireShow(player);
    answerBorrowRequest(player, askId, suitRefId, agree);
    return { receive: receivedRequests(player) };
  },

  [CmdCode.ClothingSuitShowRankInfo]: (player, { lastPeriod, index, pageSize }) => {
    const { list, own } = lastPeriod ? lastBoard : board;
    const rows = list(player);
    const length = pageSize > 0 ? pageSize : rows.length;
    return { rankInfos: rows.slice((index - 1) * length, index * length), myRank: own(player) };
  },
  [CmdCode.ClothingSuitShowVisit]: (player, { targetId }) => {
    const other = requirePlayer(player.world, targetId);
    if (!other.isNeighbour) updateExistingShow(other);
    return { showInfo: showInfo(other, runningTheme(player.world)), targetName: other.record.nickname };
  },
};

const playersWithShow = (elder: Player): Player[] =>
  playersOnServer(elder).filter((player) => isFeatureOpen(player, eOpenRefId.fashionShow));

defineRepeatingEvent('suitThemes', { every: THEME_DURATION, at: FIRST_MONDAY }, (elder) => {
  for (const player of playersOnServer(elder)) {
    player.tell(CmdCode.ClothingSuitShowGlobalInfoChangeBc, { globalInfo: globalInfo(player.world) });
  }
});

/** Each day, every player with a suit show gets a request to borrow a suit, from a randomly chosen bot. */
defineRepeatingEvent('suitAdmirers', { every: DAY, at: 10 * HOUR }, (elder, random) => {
  for (const player of playersWithShow(elder)) {
    const asking = borrowRequestsOf(player).flatMap(({ from, to }) => (to === player.id ? from : []));
    const others = competitorsOnServer(player.world, player.record.serverId).filter(
      (one) => one.isNeighbour && canBorrow(one) && !asking.includes(one.id) && !blockedPlayersOf(player).includes(one),
    );
    const [suit, admirer] = [pickRandom(ownedSuits(player), random), pickRandom(others, random)];
    if (suit && admirer) addBorrowRequest(admirer, player, suit.refId);
  }
});
