import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CmdEnumActivityType } from '#protocol/net';
import type { BuySelectArgs } from './dialog/CommonBuySelectDialog';
import type { MoneyOffer, Sale } from './view/pack';

/** What the shared controls and dialogs ask of the features; those fill it in when they are plugged in. */
export const kitHooks = {
  // Counted resources

  /** Up to how many come back by themselves, at the player's VIP level. */
  restoreLimit: (_itemId: number): number => 0,
  /** When a privilege of this type ends, in seconds; nothing when the player never had it. */
  privilegeEnd: (_type: number): number | null => null,
  auditionLimit: (): number => 0,
  /** Hangs the time until the next one comes back below a counter. */
  showRestore(_counter: Node, _itemId: number): void {},
  /** What a tap on a counter opens, by item. All others show where to get more. */
  counterTaps: new Map<number, (item: ItemVO, tap: PointerEvent) => void>(),
  /** Makes something of the item, when that is open to the player. */
  compose(_item: ItemVO): void {},

  showRecharge(_fnId: number): void {},
  /** A product for real money; nothing when it is not sold here. */
  moneyOffer: (_product: number): MoneyOffer | null => null,
  /** True when it can be paid now; if not, she has been told why. */
  order: (_sale: Sale): Promise<boolean> => Promise.resolve(false),
  hasFilms: (): boolean => false,
  /** True when she saw the film to its end; where there are none, at once. */
  watchAd: (): Promise<boolean> => Promise.resolve(true),
  useItem(_item: ItemVO): void {},
  /** Items that ask to be looked at until they are first tapped in the bag; `see` runs then. */
  newItems: new Map<number, { isNew(): boolean; see(): void }>(),
  /** Buys one more of a counted resource. */
  buyCount: (_itemId: number): Promise<unknown> => Promise.resolve(),
  /** What the next one costs, and how many can still be bought today. */
  nextPurchase: (_itemId: number): { readonly price: ItemVO | null; readonly left: number } => ({
    price: null,
    left: 0,
  }),
  /** The next VIP level that may buy more of it in a day, and how many more. */
  moreWithVip: (_itemId: number): { readonly level: number; readonly more: number } | null => null,

  /** Sells more of a counted resource, or gives it to who watches an advertisement. */
  buySelectAd(ways: BuySelectArgs): void {
    ViewMgr.it.push('CommonBuySelectDialog', ways);
  },
  /** The VIP level that opens a function; 0 for none. */
  vipThatOpens: (_fnId: number): number => 0,
  monthCard: (_card: number): { readonly name: string } | null => null,

  // What can be dressed or ridden

  /** The clothes that make a suit. */
  suitClothes: (_suitId: number): readonly number[] | Promise<readonly number[]> => [],
  suitStars: (_suitId: number): number => 0,
  showVehicle(_itemId: number, _box: Node): void {},
  showPet(_itemId: number, _box: Node): void {},

  // Activities

  /** The first one of a kind that runs; an empty text for none. */
  activityId: (_type: CmdEnumActivityType): string => '',

  // Other players

  showPlayer(_playerId: number, _serverId: number): void {},
  /** False when she is no friend. */
  chatWithFriend: (_playerId: number): boolean => false,

  // What rewards bring besides items

  /** Shows clothes that are new to the player, before others; nothing to show runs `done` at once. */
  showNewClothes(_clothesId: number, done: () => void, _onlyNew: boolean, _others: readonly ItemVO[]): void {
    done();
  },
  /** Queues the dialog that gives a red packet to others. */
  queueRedPacket(_packet: { readonly uniqueId: string; readonly refId: number }): void {},
  queueGiftCode(_gift: ItemVO): void {},
};
