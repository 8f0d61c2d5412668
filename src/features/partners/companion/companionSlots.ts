import type { Node } from '#engine/Node';

/** Vehicle or pet slot on a partner's page. */
export interface CompanionSlot {
  /** Function that unlocks the slot. It is hidden until then. */
  readonly fnId: number;
  /** Picture of an empty slot. */
  readonly icon: string;
  badge(talent: number): string;
  /** Item id of the partner's vehicle or pet; 0 if there is none. */
  kindOf(talent: number): number;
  draw(kind: number, box: Node): void;
  /** Opens the page of the partner's vehicle or pet. If there is none, lets the player choose one. */
  open(talent: number, control: Node): void;
  /** Frees the vehicle or pet of a partner who has left the line-up. */
  takeBack(talent: number): Promise<unknown>;
}

/** Slots on a partner's page. The vehicle and pet features set theirs in `plug`. */
export const companionSlots: { boxVehicle?: CompanionSlot; boxPet?: CompanionSlot } = {};
