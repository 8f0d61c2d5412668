import type { Tap } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { ViewClass } from '#framework/view/BaseMediator';
import type { BuySelectArgs } from './dialog/CommonBuySelectDialog';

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
  counterTaps: new Map<number, (item: ItemVO, tap: Tap) => void>(),
  /** Makes something of the item, when that is open to the player. */
  compose(_item: ItemVO): void {},

  showRecharge(_fnId: number): void {},
  useItem(_item: ItemVO): void {},
  /** Buys one more of a counted resource. */
  buyCount: (_itemId: number): Promise<unknown> => Promise.resolve(),
  /** What the next one costs, and how many can still be bought today. */
  nextPurchase: (_itemId: number): { readonly price: ItemVO | null; readonly left: number } => ({
    price: null,
    left: 0,
  }),

  /** The dialog that sells more of a counted resource, or gives it to who watches an advertisement. */
  buySelectAdDialog: null as ViewClass<BuySelectArgs> | null,
  /** The VIP level that opens a function; 0 for none. */
  vipThatOpens: (_fnId: number): number => 0,
  monthCard: (_card: number): { readonly name: string } | null => null,

  // What can be dressed or ridden

  /** Puts a figure in these clothes into the box. */
  showSuit(_suitId: number, _box: Node): void {},
  suitStars: (_suitId: number): number => 0,
  showVehicle(_itemId: number, _box: Node): void {},

  // What rewards bring besides items

  /** Shows clothes that are new to the player; nothing to show runs `done` at once. */
  showNewClothes(_clothesId: number, done: () => void, _onlyNew: boolean): void {
    done();
  },
  /** Queues the dialog that gives a red packet to others. */
  queueRedPacket(_packet: { readonly uniqueId: string; readonly refId: number }): void {},
  queueGiftCode(_gift: ItemVO): void {},
};
