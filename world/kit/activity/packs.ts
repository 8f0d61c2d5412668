import { containsOnly } from '#features/activities/activity/RowRules';
import { purchasePeriod } from '#features/goods/shop/ShopRules';
import { ShopItemBuyType } from '#framework/enums/shops';
import type { MessageBody } from '#protocol/message';
import type { CmdItemVO, CmdPayType } from '#protocol/net';
import { Refusal } from '../../handlers';
import type { Player } from '../../Player';
import { clothingRows } from '../clothes';
import { type Goods, grant, ownedCount, resolveGoods } from '../goods';
import { sell } from '../sell';
import { priceInDiamonds, registerSeller, type Sale, type Seller } from '../sellers';
import { type ActivityFile, activityFilesOf, cachePerFile, type RowReader } from './files';
import { deliverUnclaimed } from './memory';
import type { ActivityPart, Round, Share } from './parts';

/** Pack that players buy with items or money, exchange for tokens, or get for free. */
export interface Pack {
  readonly refId: number;
  readonly reward: string;
  /** Price in items. Without it, the pack costs money (`productId`) or nothing. */
  readonly price?: string;
  /** Product by which the pack can be bought with money. */
  readonly productId?: number;
  /** Maximum number of purchases; 0 is no limit. */
  readonly most: number;
  /** First day of the round on which the pack is available. */
  readonly day?: number;
  /** VIP experience that a player must have gained by payments to get this pack for free. */
  readonly charge?: number;
}

interface Plan<P extends Pack> {
  readonly rows: (rows: RowReader) => readonly P[];
  /** Whether the player may get the pack now; without it, always. */
  readonly isOpen?: (pack: P, packs: Packs<P>) => boolean;
  /** Purchases that count as made when a round begins, by pack id. With `daily` this applies to each day. */
  readonly had?: (player: Player, rows: readonly P[]) => Record<number, number>;
  /** Id of an item that the player no longer needs: a free pack with nothing else doesn't light the badge. */
  readonly useless?: (round: Round) => number | undefined;
  /** Sells packs until the activity closes, not only in the play phase. */
  readonly untilClosed?: boolean;
  /** Resets purchase limits every day. */
  readonly daily?: boolean;
  /** Period after which the limit of a pack is reset; without it, never. */
  readonly renews?: (pack: P) => ShopItemBuyType;
  /** Payment type of the packs that cost money. */
  readonly payType?: CmdPayType;
  /**
   * Notifies the client after a payment. Grant the goods here if the pack has no reward of its own. `activityId` is
   * empty if the round has closed.
   */
  readonly tell?: (player: Player, sold: SoldPack) => void;
}

export interface SoldPack {
  readonly activityId: string;
  readonly refId: number;
  readonly productId: number;
  /** Number of these packs that the player has bought. */
  readonly count: number;
  readonly reward: MessageBody<CmdItemVO>[];
}

interface Memory {
  day: number;
  /** Day, week and month for which purchases are counted, if limits are reset by period. */
  periods?: Partial<Record<ShopItemBuyType, string>>;
  bought: Record<number, number>;
  /** Ids of free packs that today's payments have opened for the player. */
  opened?: readonly number[];
}

/**
 * Part of an activity that sells packs:
 * `packs({ rows: (rows) => rows(flopPackRef).map((row) => ({ ...row, price: row.cost, most: row.count })) })`
 */
export function packs<P extends Pack>(plan: Plan<P>): ActivityPart<Memory, Packs<P>> {
  const rowsOf = cachePerFile(plan.rows);
  return {
    fresh: (player, { file }) => ({ day: 0, bought: plan.had?.(player, rowsOf(file)) ?? {} }),
    isMoved: (_, what) => what === 'charge' && !!plan.isOpen,
    of: (round, memory) => new Packs(round, memory, plan, rowsOf(round.file)),
    joins(type, runs, name) {
      const { payType, tell } = plan;
      if (payType === undefined) return;
      const runOf = (player: Player, sale: Sale) => runs(player).find((one) => one.packOf(sale));
      const fileOf = (sale: Sale) => activityFilesOf(type).find((file) => rowsOf(file).some(matchesSale(sale)));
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
          // The activity has closed since the order was placed.
          const file = fileOf(sale)!;
          const pack = rowsOf(file).find(matchesSale(sale))!;
          const reward = grant(player, lateGoods(file, pack, sale));
          tell?.(player, { activityId: '', refId: pack.refId, productId: sale.productId, count: 1, reward });
        },
      };
      registerSeller(payType, seller, `${type}.${name}`);
    },
  };
}

/**
 * Marks packs as bought if the player owns all their clothes: outfits return in later seasons, and players shouldn't
 * pay for a piece twice.
 */
export function ownedPieces(player: Player, rows: readonly Pick<Pack, 'refId' | 'reward'>[]): Record<number, number> {
  const isHers = ({ id }: Goods): boolean => clothingRows.get(id) !== undefined && ownedCount(player, id) > 0;
  return Object.fromEntries(
    rows.filter(({ reward }) => resolveGoods(reward).every(isHers)).map(({ refId }) => [refId, 1]),
  );
}

/**
 * Goods for a payment that arrived after the sale ended. If the pack contains tokens, which are worthless by then, the
 * player gets its price in diamonds.
 */
function lateGoods({ tokens = [] }: ActivityFile, { reward }: Pack, { productId }: Sale): Goods[] {
  const goods = resolveGoods(reward);
  return goods.some(({ id }) => tokens.includes(id)) ? priceInDiamonds(productId) : goods;
}

const isFree = ({ price, productId }: Pack): boolean => !price && !productId;

/** Finds the pack of an order. Some orders name only the product. */
const matchesSale =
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

  /** Starts a new day, and delivers the free packs that payments had opened and the player didn't take. */
  private endDay(): void {
    const { memory, plan, round, rows } = this;
    const left = this.owed();
    for (const { most, refId } of rows) if (memory.opened?.includes(refId)) memory.bought[refId] = most;
    Object.assign(memory, { day: round.day, opened: [] });
    if (plan.daily) memory.bought = plan.had?.(round.player, rows) ?? {};
    deliverUnclaimed(round, left);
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

  /** Number of purchases, by pack id. */
  get bought(): Readonly<Record<number, number>> {
    return this.memory.bought;
  }

  countOf = (refId: number): number => this.bought[refId] ?? 0;
  packOf = (sale: Sale): P | undefined => this.rows.find(matchesSale(sale));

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

  /** Sells a pack for items, or gives a free one. */
  buy(refId: number, count = 1): MessageBody<CmdItemVO>[] {
    const pack = this.rows.find((one) => one.refId === refId);
    if (!pack || (pack.productId && !pack.price) || !this.isForSale(pack)) throw new Refusal('现在不能购买');
    const { reward: item, price = '', most: amount } = pack;
    return sell([{ id: refId, item, price, amount }])(this.round.player, this.memory.bought, refId, count);
  }

  /** Delivers a paid pack, even if it has sold out since the order. */
  handOver(pack: P, sale: Sale): SoldPack {
    const { activityId, file, player } = this.round;
    const { refId, reward } = pack;
    const goods = this.isSelling ? resolveGoods(reward) : lateGoods(file, pack, sale);
    return { activityId, refId, productId: sale.productId, count: this.mark(refId), reward: grant(player, goods) };
  }

  /** Counts one more purchase, and returns their number. */
  mark(refId: number): number {
    const count = this.countOf(refId) + 1;
    this.memory.bought[refId] = count;
    return count;
  }

  /** Called after a payment, which may have opened free packs. */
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

  /** Whether a useful free pack is available. */
  calls(): boolean {
    const useless = this.plan.useless?.(this.round) ?? 0;
    const isWanted = (pack: P): boolean => isFree(pack) && !containsOnly(pack.reward, useless) && this.isForSale(pack);
    return this.isSelling && this.rows.some(isWanted);
  }
}
