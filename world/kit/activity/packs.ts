import { bringsOnly } from '#features/activities/activity/RowRules';
import { purchasePeriod } from '#features/goods/shop/ShopRules';
import { ShopItemBuyType } from '#framework/enums/shops';
import type { Body } from '#protocol/message';
import type { CmdItemVO, CmdPayType } from '#protocol/net';
import { Refusal } from '../../handlers';
import type { Player } from '../../Player';
import { pieces } from '../clothes';
import { type Goods, grant, ownedCount, resolveGoods } from '../goods';
import { sell } from '../sell';
import { type Sale, type Seller, sells, worthOf } from '../sellers';
import { type ActivityFile, filesOf, perFile, type Rows } from './files';
import { keepUnclaimed } from './memory';
import type { Part, Round, Share } from './parts';

/** What is sold for things or money, exchanged for tokens, or given away. */
export interface Pack {
  readonly refId: number;
  readonly reward: string;
  /** Things; without a price it is free, or paid with money. */
  readonly price?: string;
  /** It can be paid with money. */
  readonly productId?: number;
  /** So many each; 0 is no limit. */
  readonly most: number;
  /** It is on sale from this day of the round on. */
  readonly day?: number;
  /** Given to who paid so much. */
  readonly charge?: number;
}

interface Plan<P extends Pack> {
  readonly rows: (rows: Rows) => readonly P[];
  /** Whether she may have it now; without this, always. */
  readonly isOpen?: (pack: P, packs: Packs<P>) => boolean;
  /** What counts as bought when the round begins, or its next day, by its id; without this, nothing does. */
  readonly had?: (player: Player, rows: readonly P[]) => Record<number, number>;
  /** What is of no more use to her: nobody is called for a gift of that alone. */
  readonly useless?: (round: Round) => number | undefined;
  /** They are sold until the activity closes, not only while it goes on. */
  readonly untilClosed?: boolean;
  /** Limits begin anew with each day. */
  readonly daily?: boolean;
  /** When the limit of each begins anew; without this, never. */
  readonly renews?: (pack: P) => ShopItemBuyType;
  /** Who sells what is paid with money, … */
  readonly payType?: CmdPayType;
  /** … and how she hears of it. A round that has closed has no id. What has no reward of its own is handed over here. */
  readonly tell?: (player: Player, sold: Sold) => void;
}

export interface Sold {
  readonly activityId: string;
  readonly refId: number;
  readonly productId: number;
  /** How many she has bought. */
  readonly count: number;
  readonly reward: Body<CmdItemVO>[];
}

interface Memory {
  day: number;
  /** The last day, week and month in which somebody looked, where limits end with them. */
  periods?: Partial<Record<ShopItemBuyType, string>>;
  bought: Record<number, number>;
  /** Gifts that a payment has opened for her. */
  opened?: readonly number[];
}

/** `packs({ rows: (rows) => rows(flopPackRef).map((row) => ({ ...row, price: row.cost, most: row.count })) })` */
export function packs<P extends Pack>(plan: Plan<P>): Part<Memory, Packs<P>> {
  const rowsOf = perFile(plan.rows);
  return {
    fresh: (player, { file }) => ({ day: 0, bought: plan.had?.(player, rowsOf(file)) ?? {} }),
    isMoved: (_, what) => what === 'charge' && !!plan.isOpen,
    of: (round, memory) => new Packs(round, memory, plan, rowsOf(round.file)),
    joins(type, runs, name) {
      const { payType, tell } = plan;
      if (payType === undefined) return;
      const runOf = (player: Player, sale: Sale) => runs(player).find((one) => one.packOf(sale));
      const fileOf = (sale: Sale) => filesOf(type).find((file) => rowsOf(file).some(isSold(sale)));
      const seller: Seller = {
        find: fileOf,
        check(player, sale) {
          const own = runOf(player, sale);
          return !!own?.isSelling && own.isForSale(own.packOf(sale)!);
        },
        deliver(player, sale) {
          const own = runOf(player, sale);
          if (own) {
            tell?.(player, own.handOver(own.packOf(sale)!, sale));
            return;
          }
          // The activity has ended since it was ordered.
          const file = fileOf(sale)!;
          const pack = rowsOf(file).find(isSold(sale))!;
          const reward = grant(player, lastingIn(file, pack, sale));
          tell?.(player, { activityId: '', refId: pack.refId, productId: sale.productId, count: 1, reward });
        },
      };
      sells(payType, seller, `${type}.${name}`);
    },
  };
}

/** An outfit comes back with each season. Nobody who has begun it pays for a piece twice to have it whole. */
export function piecesHad(player: Player, rows: readonly Pick<Pack, 'refId' | 'reward'>[]): Record<number, number> {
  const isHers = ({ id }: Goods): boolean => pieces.get(id) !== undefined && ownedCount(player, id) > 0;
  return Object.fromEntries(
    rows.filter(({ reward }) => resolveGoods(reward).every(isHers)).map(({ refId }) => [refId, 1]),
  );
}

/** What a pack brings that is paid for too late: its tokens count no more. */
function lastingIn({ tokens = [] }: ActivityFile, { reward }: Pack, { productId }: Sale): Goods[] {
  const goods = resolveGoods(reward);
  return goods.some(({ id }) => tokens.includes(id)) ? worthOf(productId) : goods;
}

const isFree = ({ price, productId }: Pack): boolean => !price && !productId;

/** Some orders name only the product. */
const isSold =
  ({ param, productId }: Sale) =>
  (pack: Pack): boolean =>
    pack.productId === productId && (!param || pack.refId === Number(param));

export class Packs<P extends Pack = Pack> implements Share {
  constructor(
    readonly round: Round,
    private readonly memory: Memory,
    private readonly plan: Plan<P>,
    readonly rows: readonly P[],
  ) {
    if (memory.day !== round.day) this.endDay();
    if (plan.renews) this.renew(plan.renews);
  }

  /** What a payment has opened can only be taken on its day: after that it is handed over. */
  private endDay(): void {
    const { memory, plan, round, rows } = this;
    const left = this.owed();
    for (const { most, refId } of rows) if (memory.opened?.includes(refId)) memory.bought[refId] = most;
    Object.assign(memory, { day: round.day, opened: [] });
    if (plan.daily) memory.bought = plan.had?.(round.player, rows) ?? {};
    keepUnclaimed(round, left);
  }

  private renew(typeOf: (pack: P) => ShopItemBuyType): void {
    const { memory, round, rows } = this;
    const before = memory.periods ?? {};
    const now = (type: ShopItemBuyType): string => purchasePeriod(type, round.player.world.clock.dayOf());
    const { DAILY, WEEKLY, MONTHLY } = ShopItemBuyType;
    memory.periods = { [DAILY]: now(DAILY), [WEEKLY]: now(WEEKLY), [MONTHLY]: now(MONTHLY) };
    for (const pack of rows) {
      const type = typeOf(pack);
      if (before[type] !== memory.periods[type]) delete memory.bought[pack.refId];
    }
  }

  /** How many of each she bought, by its id. */
  get bought(): Readonly<Record<number, number>> {
    return this.memory.bought;
  }

  countOf = (refId: number): number => this.bought[refId] ?? 0;
  packOf = (sale: Sale): P | undefined => this.rows.find(isSold(sale));

  get isSelling(): boolean {
    return this.plan.untilClosed || this.round.isOngoing;
  }

  isForSale(pack: P): boolean {
    const { day = 0, most, refId } = pack;
    const isLeft = most === 0 || this.countOf(refId) < most;
    return isLeft && day <= this.round.day && (this.plan.isOpen?.(pack, this) ?? true);
  }

  isAffordable = ({ price = '' }: P): boolean =>
    resolveGoods(price).every(({ id, count }) => ownedCount(this.round.player, id) >= count);

  /** Sells what has another price than money, or none. */
  buy(refId: number, count = 1): Body<CmdItemVO>[] {
    const pack = this.rows.find((one) => one.refId === refId);
    if (!pack || (pack.productId && !pack.price) || !this.isForSale(pack)) throw new Refusal('现在不能购买');
    const { reward: item, price = '', most: amount } = pack;
    return sell([{ id: refId, item, price, amount }])(this.round.player, this.memory.bought, refId, count);
  }

  /** What was paid for is hers, also when it has sold out meanwhile. */
  handOver(pack: P, sale: Sale): Sold {
    const { activityId, file, player } = this.round;
    const { refId, reward } = pack;
    const goods = this.isSelling ? resolveGoods(reward) : lastingIn(file, pack, sale);
    return { activityId, refId, productId: sale.productId, count: this.mark(refId), reward: grant(player, goods) };
  }

  /** One more is hers. */
  mark(refId: number): number {
    const count = this.countOf(refId) + 1;
    this.memory.bought[refId] = count;
    return count;
  }

  /** What she paid may have opened one. */
  deed(): boolean {
    const opened = this.rows.filter((pack) => pack.charge && isFree(pack) && this.isForSale(pack));
    this.memory.opened = opened.map(({ refId }) => refId);
    return true;
  }

  owed(): Goods[] {
    const opened = this.memory.opened ?? [];
    const isLeft = ({ most, refId }: P): boolean => opened.includes(refId) && this.countOf(refId) < most;
    return this.rows
      .filter(isLeft)
      .flatMap(({ most, refId, reward }) => resolveGoods(reward, most - this.countOf(refId)));
  }

  /** Something is free. */
  calls(): boolean {
    const useless = this.plan.useless?.(this.round) ?? 0;
    const isWanted = (pack: P): boolean => isFree(pack) && !bringsOnly(pack.reward, useless) && this.isForSale(pack);
    return this.isSelling && this.rows.some(isWanted);
  }
}
