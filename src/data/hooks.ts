import type { ItemVO } from './item/ItemVO';

/** Name, description and icon of an item that an activity defines. */
export interface ActivityItemInfo {
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
}

/** Callbacks into features and platform code, which the data layer can't import. They are set at start-up. */
export const dataHooks = {
  /** Number of vehicles with this item id that no partner uses. `idlePets` counts pets without partner and upgrades. */
  idleVehicles: (_itemId: number): number => 0,
  idlePets: (_itemId: number): number => 0,
  ownsPartner: (_partnerId: number): boolean => false,
  activityItem: (_itemId: number): ActivityItemInfo | null => null,
  /** Shows the reward dialog. If `queued`, it waits until earlier dialogs are closed. */
  showReward(_items: ItemVO[], _queued = false): void {},
  showItemInfo(_item: ItemVO, _withOperations: boolean, _withWays: boolean, _fromPage: unknown): void {},
  showMoneyCards(): void {},
  /** Functions that open the details of an item, by item type. Types without such a function use `showItemInfo`. */
  itemScreens: new Map<number, (item: ItemVO) => void>(),

  /** Logs the player out after a kick by the server, and shows the reason. */
  kicked(_type: number, _reason: string | null): void {},
  /** Income of all shops per minute. */
  totalProfit: (): number => 0,
  /** Schedules the next refresh of the random shop events. `_time` is the server time in milliseconds. */
  randomEventTime(_time: number): void {},
  tellPlatform(_message: { type: string; config: unknown; playerName: string }): void {},
  reportLevelUp(): void {},
};
