import type { ActionName } from '#data/ref/countedActions';
import { isLotteryOpen, lotteryCost, NO_FREE_DRAWS } from '#data/ref/tables/LotteryRules';
import { poolInfoRef, poolRef } from '#data/ref/tables/tables';
import { bigFourTalentExchangeRef } from '#features/partners/bigFour/tables';
import { petRef } from '#features/partners/pet/tables';
import { talentRef } from '#features/partners/talent/tables';
import { isFeatureOpen, requireFeatureOpen, unlockFeature } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdItemType, type CmdWishListItem, WishTreeCostType } from '#protocol/net';
import { SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { constantNumber } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, type Goods, grant, items, itemVO, ownedCount, resolveGoods } from '#world/kit/goods';
import { talentOf } from '#world/kit/partners';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { poolItemRef } from '../tables';

const TICKETS = 5;
const TICKET = 200118;
const COIN = 200112;
const GOLDEN = 4;
const WISH_WEIGHT = 3;
const WISHES = 2;

const pools = loadRows(poolInfoRef);
const classes = loadRows(poolRef);
const prizes = loadRows(poolItemRef);
const people = loadRows(talentRef);
const species = loadRows(petRef);
const wishesFrom = constantNumber('WISH_LIST_UNLOCK_RECRUIT_COUNT');

interface Prize {
  readonly goods: Goods;
  readonly weight: number;
}

/** Rules of a lottery pool: the game feature that unlocks it, its rare prizes, and the gift for the first ten draws. */
interface PoolKind {
  readonly fnId: number;
  /** Id of the `poolRef` row whose `specialTimes` sets when a rare prize is guaranteed; 0 = never. */
  readonly sure: number;
  readonly isPromised: (id: number) => boolean;
  /** Name of the action that is recorded for each draw, so that tasks can count the draws. */
  readonly deed: ActionName;
  /** Id of the gift for a player's first ten draws at once. Replaces a minor prize, such as tokens or pet food. */
  readonly first?: number;
}

const recruiting: PoolKind = {
  fnId: eOpenRefId.talentRecruit,
  sure: 506,
  isPromised: (id) => (people.get(id)?.order ?? 0) >= GOLDEN,
  deed: 'recruit',
};
const isClothes = (id: number): boolean => items.get(id)?.type === CmdItemType.clothing;
const wishing: PoolKind = {
  fnId: eOpenRefId.wishTree,
  sure: 0,
  isPromised: (id) => isClothes(id) && items.get(id)!.order >= GOLDEN,
  deed: 'wish',
};
const poolKinds: Readonly<Record<number, PoolKind>> = {
  1: { ...wishing, sure: 104, first: 506141 },
  2: wishing,
  3: wishing,
  4: {
    fnId: eOpenRefId.petLottery,
    sure: 405,
    isPromised: (id) => (species.get(id)?.order ?? 0) >= GOLDEN,
    deed: 'hatch',
    first: 212073,
  },
  [TICKETS]: { ...recruiting, first: 102 },
  6: recruiting,
};
const sureWithin = ({ sure }: PoolKind): number =>
  sure ? classes.get(sure)!.specialTimes + 1 : Number.POSITIVE_INFINITY;

const prizesOf = (pool: number): Prize[] =>
  prizes
    .filter(({ classRefId }) => classes.get(classRefId)?.poolRefId === pool)
    .map(({ itemRefId, weight }) => ({ goods: resolveGoods(itemRefId)[0]!, weight }));

interface PoolRecord {
  freeTime: number;
  total: number;
  /** Number of draws since the last rare prize (see `isPromised`). Decides when the next one is guaranteed. */
  readonly luck: { missed: number };
  drewTen?: boolean;
}

interface RecruitState {
  readonly pools: Record<number, PoolRecord>;
  /** Partners on the wish list (`id`; 0 = vacant), and when they were recruited (`came`, in ms; 0 = not yet). */
  wishes: { id: number; came: number }[];
  hasTickets: boolean;
  hasCoins?: boolean;
}

const recruitState = definePlayerState<RecruitState>('recruit', () => ({
  pools: {},
  wishes: Array.from({ length: WISHES }, () => ({ id: 0, came: 0 })),
  hasTickets: false,
}));

const poolRecordOf = (player: Player, pool: number): PoolRecord =>
  (recruitState(player).pools[pool] ??= { freeTime: 0, total: 0, luck: { missed: 0 } });

function poolInfoOf(player: Player, refId: number) {
  const kind = poolKinds[refId];
  if (!kind) return { refId };
  const { freeTime, total, luck } = poolRecordOf(player, refId);
  return { refId, freeTime, totalCount: total, times: kind.sure ? [{ refId: kind.sure, times: luck.missed }] : [] };
}

/** The player's wish list. Removes partners that were recruited on an earlier day. */
function wishesOf(player: Player): RecruitState['wishes'] {
  const { clock } = player.world;
  const own = recruitState(player);
  own.wishes = own.wishes.map((wish) =>
    wish.came && clock.dayOf(wish.came) !== clock.dayOf() ? { id: 0, came: 0 } : wish,
  );
  return own.wishes;
}

const wishList = (player: Player): MessageBody<CmdWishListItem>[] =>
  wishesOf(player).map(({ id, came }, index) => ({ index, refId: id, status: came ? 1 : 0, time: came }));

function changeWishes(player: Player, asked: readonly Pick<CmdWishListItem, 'index' | 'refId'>[]): void {
  requireFeatureOpen(player, eOpenRefId.talentRecruitWish);
  const wishes = wishesOf(player).map((wish) => ({ ...wish }));
  for (const { index, refId } of asked) {
    const wish = wishes[index];
    if (!wish || wish.id === refId) continue;
    const canCome = prizesOf(TICKETS).some(({ goods }) => goods.id === refId);
    if (wish.came || (refId && !(canCome && people.get(refId)?.order === GOLDEN))) throw new Refusal('不能许这个心愿');
    Object.assign(wish, { id: refId, came: 0 });
  }
  const ids = wishes.flatMap(({ id }) => id || []);
  if (new Set(ids).size < ids.length) throw new Refusal('这位伙伴已经在心愿里了');
  recruitState(player).wishes = wishes;
}

function drawPrize(player: Player, pool: number, kind: PoolKind, from: readonly Prize[]): Goods {
  const { luck } = poolRecordOf(player, pool);
  const open = pool === TICKETS ? wishesOf(player).filter(({ id, came }) => id && !came) : [];
  const isWished = ({ goods }: Prize): boolean => open.some(({ id }) => id === goods.id);
  const isPromised = ({ goods }: Prize): boolean => kind.isPromised(goods.id);
  const within = sureWithin(kind);
  const all = from.map((one) => (isWished(one) ? { ...one, weight: one.weight * WISH_WEIGHT } : one));
  // When a rare prize is guaranteed, draw a partner from the wish list. Without open wishes, draw any rare prize.
  const isDue = luck.missed + 1 >= within;
  const is = isDue && all.some(isWished) ? isWished : isPromised;
  const [{ goods }] = draw(all, 1, { sure: { is, within, luck } }) as [Prize];
  const wish = open.find(({ id }) => id === goods.id);
  if (wish) wish.came = player.world.clock.now();
  return goods;
}

const PRIZES = [CmdItemType.clothing, CmdItemType.talentReward, CmdItemType.pet];
const isPrize = ({ id }: Goods): boolean => PRIZES.includes(items.get(id)!.type);

function drawPrizes(player: Player, pool: number, kind: PoolKind, times: number): Goods[] {
  const past = poolRecordOf(player, pool);
  const { first } = kind;
  const all = prizesOf(pool);
  // Leave out minor prizes and owned partners if the player's first draw from a pool with a gift is a single draw.
  const isFirst = first && times === 1 && !past.total;
  const wanted = isFirst ? all.filter(({ goods }) => isPrize(goods) && !talentOf(player, goods.id)) : [];
  const won = Array.from({ length: times }, () => drawPrize(player, pool, kind, wanted.length > 0 ? wanted : all));
  if (!first || times < 10 || past.drewTen) return won;
  past.drewTen = true;
  const came = won.findIndex(({ id }) => id === first);
  const place = came < 0 ? won.findLastIndex((goods) => !isPrize(goods)) : came;
  if (place < 0) return won;
  // If the gift is a rare prize, restart the count of draws towards the next guaranteed prize.
  if (kind.isPromised(first)) past.luck.missed = 0;
  return [...won.toSpliced(place, 1), { id: first, count: 1 }];
}

/**
 * Charges the player for one or ten draws. A free draw costs nothing, but starts the waiting time until the next free
 * one.
 */
function payDraw(player: Player, pool: number, kind: WishTreeCostType): void {
  const row = pools.get(pool)!;
  const past = poolRecordOf(player, pool);
  const now = player.world.clock.now();
  if (kind === WishTreeCostType.FreeSummon) {
    if (row.freeDuration === NO_FREE_DRAWS || past.freeTime > now) throw new Refusal('免费招募还没有准备好');
    past.freeTime = now + row.freeDuration * SECOND;
    return;
  }
  const [once, ten] = [resolveGoods(row.oncePrice)[0]!, resolveGoods(row.tenPrice)[0]];
  if (!ten && kind === WishTreeCostType.TenSummon) throw new Refusal('这里一次只能抽一回');
  const price = { ...row, ticket: row.callVoucher, once, ten: ten ?? once };
  const tickets = row.callVoucher ? ownedCount(player, row.callVoucher) : 0;
  const { ticket, item } = lotteryCost(price, kind, tickets, player.record.vipLevel);
  deduct(
    player,
    [ticket, item].filter(({ count }) => count > 0),
  );
}

const DRAW_TYPES: readonly number[] = [
  WishTreeCostType.FreeSummon,
  WishTreeCostType.OnceSummon,
  WishTreeCostType.TenSummon,
];

const exchanges = loadRows(bigFourTalentExchangeRef);
const EXCHANGE_PAGES: Readonly<Record<number, number>> = { 1: eOpenRefId.bigFour, 2: eOpenRefId.bigFour1 };

export const requestHandlers: Handlers = {
  [CmdCode.WishTreeInfo]: (player, { refId }) => poolInfoOf(player, refId),
  [CmdCode.WishTree]: (player, { refId, costType }) => {
    const row = pools.get(refId);
    const kind = poolKinds[refId];
    if (!row || !kind || !DRAW_TYPES.includes(costType)) throw new Refusal('没有这样的招募');
    const isThere = isLotteryOpen(row, player.world.clock.now());
    if (!isThere || !isFeatureOpen(player, kind.fnId)) throw new Refusal('这里还没有开放');
    payDraw(player, refId, costType);
    const times = costType === WishTreeCostType.TenSummon ? 10 : 1;
    const won = drawPrizes(player, refId, kind, times);
    const fixed = resolveGoods(row.point, times);
    poolRecordOf(player, refId).total += times;
    // Instead of partners that the player already has, `grant` gives tokens. The response still lists the partners.
    grant(player, [...won, ...fixed]);
    recordAction(player, kind.deed, times);
    if (refId === TICKETS && poolRecordOf(player, refId).total >= wishesFrom) {
      setImmediate(() => unlockFeature(player, eOpenRefId.talentRecruitWish));
    }
    return { ...poolInfoOf(player, refId), costType, reward: [...fixed, ...won].map(itemVO) };
  },
  [CmdCode.WishListInfo]: (player) => ({ items: wishList(player) }),
  [CmdCode.WishListChange]: (player, { items: asked }) => {
    changeWishes(player, asked);
    return { items: wishList(player) };
  },
  [CmdCode.BigFourTalentExchange]: (player, { refId }) => {
    const row = exchanges.get(refId);
    if (!row || !isFeatureOpen(player, EXCHANGE_PAGES[row.type]!)) throw new Refusal('这位伙伴现在不能兑换');
    deduct(player, resolveGoods(row.cost));
    return { reward: grant(player, resolveGoods(row.reward)) };
  },
};

/**
 * Gives the player ten tickets when recruiting unlocks, and ten coins when the wish tree (a lottery for clothes)
 * unlocks.
 */
function grantFirstTickets(player: Player): void {
  const own = recruitState(player);
  if (!own.hasTickets && isFeatureOpen(player, eOpenRefId.talentRecruit)) {
    own.hasTickets = true;
    grant(player, [{ id: TICKET, count: 10 }]);
  }
  if (!own.hasCoins && isFeatureOpen(player, eOpenRefId.wishTree)) {
    own.hasCoins = true;
    grant(player, [{ id: COIN, count: 10 }]);
  }
}

export function start(world: World): void {
  const tellWishes = (player: Player): void => player.tell(CmdCode.WishListBc, { items: wishList(player) });
  world.events.on('entered', grantFirstTickets);
  world.events.on('gained', (player, id) => {
    if (items.get(id)?.type === CmdItemType.playerAttr) grantFirstTickets(player);
  });
  world.clock.each('day', () => {
    for (const player of world.online()) tellWishes(player);
  });
}
