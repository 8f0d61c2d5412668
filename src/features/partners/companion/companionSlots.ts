import type { Node } from '#engine/Node';

/** Slot for a vehicle or pet on a partner's page. */
export interface CompanionSlot {
  /** Id of the game feature that unlocks the slot. The slot is hidden until then. */
  readonly fnId: number;
  /** Picture of an empty slot. */
  readonly icon: string;
  badge(talent: number): string;
  /** Item id of the partner's vehicle or pet; 0 if there is none. */
  kindOf(talent: number): number;
  draw(kind: number, box: Node): void;
  /** Opens the page of the partner's vehicle or pet. If there is none, lets the player choose one. */
  open(talent: number, control: Node): void;
  /** Takes the vehicle or pet away from a partner who has left the battle line-up. */
  takeBack(talent: number): Promise<unknown>;
}

/** Slots for a vehicle and a pet on a partner's page. The vehicle and pet features add them at start-up. */
export const companionSlots: { boxVehicle?: CompanionSlot; boxPet?: CompanionSlot } = {};
