import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CmdEnumActivityType } from '#protocol/net';
import type { BuySelectArgs } from './dialog/CommonBuySelectDialog';
import type { MoneyOffer, Purchase } from './view/pack';

/**
 * Functions that shared controls and dialogs need from features. Each feature sets its own when it is plugged in; these
 * are the defaults.
 */
export const kitHooks = {
  // Counted resources

  /** Number up to which an item is restored over time, at the player's VIP level. */
  restoreLimit: (_itemId: number): number => 0,
  /**
   * Server time in seconds at which a privilege ends. Null if the player never had it, `Infinity` if it lasts for life.
   */
  privilegeEnd: (_type: number): number | null => null,
  auditionLimit: (): number => 0,
  /** Shows below a counter when the next unit of the item is restored. */
  showRestore(_counter: Node, _itemId: number): void {},
  /** Handlers of taps on counters, by item id. By default, a tap shows where to get more. */
  counterTaps: new Map<number, (item: ItemVO, tap: PointerEvent) => void>(),
  /** Opens the dialog that composes something from the item, if that function is unlocked. */
  compose(_item: ItemVO): void {},

  showRecharge(_fnId: number): void {},
  /** Price of a product for real money. Null if it isn't sold on this platform. */
  moneyOffer: (_product: number): MoneyOffer | null => null,
  /** Orders a product for real money. Returns false if that isn't possible now; the player has seen the reason. */
  order: (_sale: Purchase): Promise<boolean> => Promise.resolve(false),
  hasFilms: (): boolean => false,
  /** Shows a rewarded video. Returns true if the player watched it to the end, or if the platform has no videos. */
  watchAd: (): Promise<boolean> => Promise.resolve(true),
  useItem(_item: ItemVO): void {},
  /** Items in the bag that have a badge while `isNew` returns true. The first tap calls `see`. */
  newItems: new Map<number, { isNew(): boolean; see(): void }>(),
  /** Buys one more unit of a counted resource. */
  buyCount: (_itemId: number): Promise<unknown> => Promise.resolve(),
  /** Price of the next unit, and how many can still be bought today. */
  nextPurchase: (_itemId: number): { readonly price: ItemVO | null; readonly left: number } => ({
    price: null,
    left: 0,
  }),
  /** Next VIP level with a higher daily purchase limit, and the difference. Null if there is none. */
  moreWithVip: (_itemId: number): { readonly level: number; readonly more: number } | null => null,

  /** Offers more of a counted resource: by an item, for diamonds or, where available, for a rewarded video. */
  buySelectAd(ways: BuySelectArgs): void {
    ViewMgr.it.push('CommonBuySelectDialog', ways);
  },
  /** VIP level that unlocks a function; 0 = none. */
  vipThatOpens: (_fnId: number): number => 0,
  monthCard: (_card: number): { readonly name: string } | null => null,

  // Outfits, vehicles and pets

  /** Pieces of clothing that belong to a suit. */
  suitClothes: (_suitId: number): readonly number[] | Promise<readonly number[]> => [],
  suitStars: (_suitId: number): number => 0,
  showVehicle(_itemId: number, _box: Node): void {},
  showPet(_itemId: number, _box: Node): void {},

  // Activities

  /** Id of the first running activity of a type, or an empty text. */
  activityId: (_type: CmdEnumActivityType): string => '',

  // Other players

  showPlayer(_playerId: number, _serverId: number): void {},
  /** Opens the chat with a friend. Returns false if the player isn't a friend. */
  chatWithFriend: (_playerId: number): boolean => false,

  // Rewards with a dialog of their own

  /**
   * Presents a received piece of clothing, then calls `done`. If `_onlyNew` is true, it skips clothes that the player
   * already had.
   */
  showNewClothes(_clothesId: number, done: () => void, _onlyNew: boolean, _others: readonly ItemVO[]): void {
    done();
  },
  /** Queues the dialog in which the player gives a red packet to others. */
  queueRedPacket(_packet: { readonly uniqueId: string; readonly refId: number }): void {},
  queueGiftCode(_gift: ItemVO): void {},
};
