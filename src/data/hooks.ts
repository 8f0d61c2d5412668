import type { ItemVO } from './item/ItemVO';

/** How an activity shows an item of its own. */
export interface ItemLook {
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
}

/** What the player's data asks of the rooms above it; they fill it in at start-up. */
export const dataHooks = {
  // Items

  /** Vehicles and pets are counted where they live: only those that no partner has count as owned. */
  idleVehicles: (_itemId: number): number => 0,
  idlePets: (_itemId: number): number => 0,
  ownsPartner: (_partnerId: number): boolean => false,
  activityItem: (_itemId: number): ItemLook | null => null,
  /** The reward popup; queued, it waits for dialogs that came before it. */
  showReward(_items: ItemVO[], _queued = false): void {},
  showItemInfo(_item: ItemVO, _withOperations: boolean, _withWays: boolean, _fromPage: unknown): void {},
  showMoneyCards(): void {},
  /** Items with a screen of their own, by type; all others share one dialog. */
  itemScreens: new Map<number, (item: ItemVO) => void>(),

  // The player

  /** Shows why the player has to leave; the only button leads back to the login. */
  kicked(_type: number, _reason: string | null): void {},
  /** Money a minute of all shops. */
  totalProfit: (): number => 0,
  /** When the next event at a building ends. */
  randomEventTime(_time: number): void {},
  tellPlatform(_message: { type: string; config: unknown; playerName: string }): void {},
  reportLevelUp(): void {},
};
