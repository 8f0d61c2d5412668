import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import type { Markup } from '#engine/text/markup';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';
import { GuildFeastGuest } from './GuildFeastGuest';

/**
 * Positions of the tables in the feast's hall. `SEATS` contains the positions of the seats relative to a table: five
 * behind the table, two in front.
 */
const TABLES = [
  [265, 1060],
  [735, 1060],
  [265, 1330],
  [735, 1330],
] as const;
const SEATS = [
  [0, -104],
  [-70, -98],
  [70, -98],
  [-144, -68],
  [144, -68],
  [-150, 38],
  [150, 38],
] as const;
/** Positions beside the host, for guests without a seat. */
const STANDING = [
  [424, 886],
  [576, 886],
] as const;

/** Height of a table's feet above the lower edge of its picture. Guests below the feet are drawn in front. */
const TABLE_FOOT = 45;

interface Seat {
  readonly x: number;
  readonly y: number;
  readonly isMiddle?: boolean;
}

const HOST: Seat = { x: 500, y: 906, isMiddle: true };
const seats: readonly Seat[] = [
  ...SEATS.flatMap(([dx, dy]) => TABLES.map(([x, y]) => ({ x: x + dx, y: y + dy, isMiddle: dx === 0 }))),
  ...STANDING.map(([x, y]) => ({ x, y })),
];

const footOf = (node: Node): number => node.y + node.height - (node instanceof GuildFeastGuest ? 0 : TABLE_FOOT);

/** Shows the guests of the guild feast in the hall. Guests without a free seat stand beside the host. */
export class MaleConfidantManager {
  private readonly guests = new Map<number, { readonly figure: GuildFeastGuest; readonly seat: Seat }>();

  constructor(
    /** Parent node of the tables and the guests. */
    private readonly floor: Node,
    private readonly host: () => number,
  ) {}

  /** Adds a guild member's figure to the hall. Returns false if the member is already there, or the hall is full. */
  addMaleFeastConfidant(playerId: number, name: string): boolean {
    const { displayFeastNum } = GuildFeastRefMgr.it.getConfigRef();
    if (this.guests.has(playerId) || this.guests.size >= displayFeastNum) return false;
    const taken = [...this.guests.values()].map(({ seat }) => seat);
    const seat: Seat | undefined = playerId === this.host() ? HOST : seats.find((one) => !taken.includes(one));
    if (!seat) return false;
    const figure = new GuildFeastGuest(playerId, name, playerId === GlobalData.player.playerId);
    if (seat.isMiddle) figure.nameOverhead();
    figure.pos(seat.x - figure.width / 2, seat.y - figure.height);
    // Keep guests and tables sorted from back to front, since they are drawn in this order.
    const { floor } = this;
    const index = floor.children.findIndex((other) => footOf(other) > seat.y);
    floor.addChildAt(figure, index < 0 ? floor.numChildren : index);
    this.guests.set(playerId, { figure, seat });
    return true;
  }

  removeMaleFeastConfidant(playerId: number): void {
    this.guests.get(playerId)?.figure.destroy();
    this.guests.delete(playerId);
  }

  removeAllMaleFeastConfidant(): void {
    for (const id of [...this.guests.keys()]) this.removeMaleFeastConfidant(id);
  }

  /** Shows a guild chat message as the sender's speech bubble. Does nothing if the sender isn't in the hall. */
  say(playerId: number, words: Markup): void {
    this.guests.get(playerId)?.figure.say(words);
  }
}
