import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CmdEnumActivityType } from '#protocol/net';
import type { BuySelectArgs } from './dialog/CommonBuySelectDialog';
import type { ProductPrice, Purchase } from './view/pack';

/** Functions that shared controls and dialogs call. Features replace these defaults at start-up. */
export const kitHooks = {
  // Items and purchases

  /** Amount up to which an item, such as stamina, is restored over time. Depends on the player's VIP level. */
  restoreLimit: (_itemId: number): number => 0,
  /**
   * End of a privilege that the player has bought, as server time in seconds. Null if the player never had the
   * privilege, `Infinity` if it lasts for life.
   */
  privilegeEnd: (_type: number): number | null => null,
  auditionLimit: (): number => 0,
  /** Shows a countdown below an item's counter until the next unit of the item is restored. */
  showRestore(_counter: Node, _itemId: number): void {},
  /**
   * Functions that handle taps on an item's counter, by item id. Without one, a tap shows where to get more of the
   * item.
   */
  counterTaps: new Map<number, (item: ItemVO, tap: PointerEvent) => void>(),
  /** Opens the dialog that combines several units of the item into another item, if this game feature is unlocked. */
  compose(_item: ItemVO): void {},

  showRecharge(_fnId: number): void {},
  /** Returns the price of a product that is sold for real money. Null if the product isn't sold on this platform. */
  moneyOffer: (_product: number): ProductPrice | null => null,
  /** Orders a product for real money. If that isn't possible now, shows the reason to the player and returns false. */
  order: (_sale: Purchase): Promise<boolean> => Promise.resolve(false),
  hasFilms: (): boolean => false,
  /** Shows a rewarded video. Returns true if the player watched it to the end, or if the platform has no videos. */
  watchAd: (): Promise<boolean> => Promise.resolve(true),
  useItem(_item: ItemVO): void {},
  /**
   * Items that can have a "new" badge in the bag, by item id. The badge is shown while `isNew` returns true. A tap on
   * the item calls `see`.
   */
  newItems: new Map<number, { isNew(): boolean; see(): void }>(),
  /** Buys one more unit of an item that is restored over time, such as stamina. */
  buyCount: (_itemId: number): Promise<unknown> => Promise.resolve(),
  /**
   * Price for one more unit of an item that is restored over time, and the number of units that the player can still
   * buy today.
   */
  nextPurchase: (_itemId: number): { readonly price: ItemVO | null; readonly left: number } => ({
    price: null,
    left: 0,
  }),
  /** Next VIP level that raises the daily purchase limit of an item, and by how much. Null if there is none. */
  moreWithVip: (_itemId: number): { readonly level: number; readonly more: number } | null => null,

  /**
   * Opens a dialog that offers more of an item that is restored over time, such as stamina. The player can use another
   * item, buy one more unit or, where available, watch a rewarded video.
   */
  buySelectAd(ways: BuySelectArgs): void {
    ViewMgr.it.push('CommonBuySelectDialog', ways);
  },
  /** VIP level that unlocks a game feature; 0 if no VIP level does. */
  vipThatOpens: (_fnId: number): number => 0,
  monthCard: (_card: number): { readonly name: string } | null => null,

  // Outfits, vehicles and pets

  /** Ids of the pieces of clothing that belong to a suit. */
  suitClothes: (_suitId: number): readonly number[] | Promise<readonly number[]> => [],
  suitStars: (_suitId: number): number => 0,
  showVehicle(_itemId: number, _box: Node): void {},
  showPet(_itemId: number, _box: Node): void {},

  /** Id of the first running activity of a type, or an empty text. */
  activityId: (_type: CmdEnumActivityType): string => '',

  // Profiles of other players, and chats with them

  showPlayer(_playerId: number, _serverId: number): void {},
  /** Opens the chat with a friend. Returns false if the player isn't a friend. */
  chatWithFriend: (_playerId: number): boolean => false,

  // Dialogs for received clothes, red packets and gift codes

  /**
   * Presents a received piece of clothing, then calls `done`. If `_onlyNew` is true, clothes that the player already
   * had are skipped. `_others` are the remaining items of the same reward.
   */
  showNewClothes(_clothesId: number, done: () => void, _onlyNew: boolean, _others: readonly ItemVO[]): void {
    done();
  },
  /** Queues the dialog in which the player can share a received red packet (a gift of money) with others. */
  queueRedPacket(_packet: { readonly uniqueId: string; readonly refId: number }): void {},
  queueGiftCode(_gift: ItemVO): void {},
};
