import type { Node } from '#engine/Node';

/** What stands beside a partner on her page. */
export interface Place {
  /** Opens it: until then nobody sees the place. */
  readonly fnId: number;
  /** What an empty place shows. */
  readonly icon: string;
  badge(talent: number): string;
  /** The kind of what she has; 0 for nothing. */
  kindOf(talent: number): number;
  draw(kind: number, box: Node): void;
  /** Leads to what she has, or lets the player choose the first one. */
  open(talent: number, control: Node): void;
  /** She left the line-up. */
  takeBack(talent: number): Promise<unknown>;
}

/** The features of vehicles and pets fill in theirs when they are plugged in. */
export const places: { boxVehicle?: Place; boxPet?: Place } = {};
