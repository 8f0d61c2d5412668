import { containsOnly } from '#features/activities/activity/RowRules';
import { purchasePeriod } from '#features/goods/shop/ShopRules';
import { ShopItemBuyType } from '#framework/enums/shops';
import type { MessageBody } from '#protocol/message';
import type { CmdItemVO, CmdPayType } from '#protocol/net';
import { Refusal } from '../../handlers';
import type { Player } from '../../Player';
import { clothingRows } from '../clothes';
import { createBuyHandler } from '../createBuyHandler';
import { type Goods, grant, ownedCount, resolveGoods } from '../goods';
import { priceInDiamonds, registerSeller, type Sale, type Seller } from '../sellers';
import { type ActivityFile, activityFilesOf, cachePerFile, type RowReader } from './files';
import { deliverUnclaimed } from './memory';
import type { ActivityPart, Round, RoundPart } from './parts';

/** Pack of goods that players buy with items or real money, or get for free. */
export interface Pack {
  readonly refId: number;
  readonly reward: string;
  /**
   * Price in items, as "type_id_count". If it is empty, the pack costs real money if there is a `productId`, and is
   * free otherwise.
   */
  readonly price?: string;
  /** Id of the product that players buy with real money to get the pack. */
  readonly productId?: number;
  /** Maximum number of purchases; 0 is no limit. */
  readonly most: number;
  /** First day of the round on which the pack is available. */
  readonly day?: number;
  /** VIP experience from payments that a player needs to get this pack. */
  readonly charge?: number;
}

interface Plan<P extends Pack> {
  readonly rows: (rows: RowReader) => readonly P[];
  /** Whether a player can get the pack at the moment. If omitted, all packs are available. */
  readonly isOpen?: (pack: P, packs: Packs<P>) => boolean;
  /**
   * Returns the initial number of purchases by pack id, for example to mark clothes as bought that the player already
   * owns. With `daily`, the numbers are set again every day.
   */
  readonly had?: (player: Player, rows: readonly P[]) => Record<number, number>;
  /**
   * Returns the id of an item that the player no longer needs. Free packs that contain only this item don't light the
   * activity's badge.
   */
  readonly useless?: (round: Round) => number | undefined;
  /** Sells packs until the activity closes, not only in the play phase. */
  readonly untilClosed?: boolean;
  /** Resets purchase limits every day. */
  readonly daily?: boolean;
  /** Returns the period after which the purchase limit of a pack is reset, such as a day or a month. */
  readonly renews?: (pack: P) => ShopItemBuyType;
  /** Payment type of orders for packs that cost real money. */
  readonly payType?: CmdPayType;
  /**
   * Called when a paid pack has been delivered, to notify the client. If the pack's `reward` is empty, this function
   * must also grant the goods. `activityId` is empty if the round has already closed.
   */
  readonly tell?: (player: Player, sold: SoldPack) => void;
}

export interface SoldPack {
  readonly activityId: string;
  readonly refId: number;
  readonly productId: number;
  /** How often the player has bought this pack, including this purchase. */
  readonly count: number;
  readonly reward: MessageBody<CmdItemVO>[];
}

interface Memory {
  day: number;
  /** Day, week and month to which the purchases in `bought` belong. Only used with `renews`. */
  periods?: Partial<Record<ShopItemBuyType, string>>;
  bought: Record<number, number>;
  /** Ids of free packs that the player has unlocked by payments today. */
  opened?: readonly number[];
}

/** Defines an activity's packs, which players buy with items or real money, or get for free. */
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
          // Handles payments that arrive after the activity has closed.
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

/** Purchase counts by pack id: 1 for each pack that contains only clothes that the player already owns. */
export function ownedPackCounts(
  player: Player,
  rows: readonly Pick<Pack, 'refId' | 'reward'>[],
): Record<number, number> {
  const isHers = ({ id }: Goods): boolean => clothingRows.get(id) !== undefined && ownedCount(player, id) > 0;
  return Object.fromEntries(
    rows.filter(({ reward }) => resolveGoods(reward).every(isHers)).map(({ refId }) => [refId, 1]),
  );
}

/**
 * Returns the goods for a payment that arrived after the sale had ended. If the pack contains event tokens, which are
 * useless by then, the player gets the pack's price in diamonds instead.
 */
function lateGoods({ tokens = [] }: ActivityFile, { reward }: Pack, { productId }: Sale): Goods[] {
  const goods = resolveGoods(reward);
  return goods.some(({ id }) => tokens.includes(id)) ? priceInDiamonds(productId) : goods;
}

const isFree = ({ price, productId }: Pack): boolean => !price && !productId;

/**
 * Returns a function that checks whether an order is for a given pack. Some orders contain only the product id, not the
 * pack id.
 */
const matchesSale =
  ({ param, productId }: Sale) =>
  (pack: Pack): boolean =>
    pack.productId === productId && (!param || pack.refId === Number(param));

/** Packs that an activity offers to one player, with the number of purchases. */
export class Packs<P extends Pack = Pack> implements RoundPart {
  constructor(
    readonly round: Round,
    private readonly memory: Memory,
    private readonly plan: Plan<P>,
    readonly rows: readonly P[],
  ) {
    if (memory.day !== round.day) this.endDay();
    if (plan.renews) this.renew(plan.renews);
  }

  /**
   * Called on the first access of a day. Resets daily purchase limits, and delivers the free packs that the player
   * unlocked by payments but didn't claim.
   */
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

  /** Sells a pack for items, or grants a free pack. */
  buy(refId: number, count = 1): MessageBody<CmdItemVO>[] {
    const pack = this.rows.find((one) => one.refId === refId);
    if (!pack || (pack.productId && !pack.price) || !this.isForSale(pack)) throw new Refusal('现在不能购买');
    const { reward: item, price = '', most: amount } = pack;
    return createBuyHandler([{ id: refId, item, price, amount }])(this.round.player, this.memory.bought, refId, count);
  }

  /**
   * Delivers a pack that the player has paid with real money, even if its purchase limit has been reached since the
   * order.
   */
  handOver(pack: P, sale: Sale): SoldPack {
    const { activityId, file, player } = this.round;
    const { refId, reward } = pack;
    const goods = this.isSelling ? resolveGoods(reward) : lateGoods(file, pack, sale);
    return { activityId, refId, productId: sale.productId, count: this.mark(refId), reward: grant(player, goods) };
  }

  /** Counts a purchase, and returns how often the player has bought the pack. */
  mark(refId: number): number {
    const count = this.countOf(refId) + 1;
    this.memory.bought[refId] = count;
    return count;
  }

  /** Called after a payment of the player. Saves which free packs the payment has unlocked. */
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

  /** Whether the player can claim a free pack with useful content. If so, the activity's badge is lit. */
  calls(): boolean {
    const useless = this.plan.useless?.(this.round) ?? 0;
    const isWanted = (pack: P): boolean => isFree(pack) && !containsOnly(pack.reward, useless) && this.isForSale(pack);
    return this.isSelling && this.rows.some(isWanted);
  }
}
