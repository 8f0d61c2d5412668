import type { MessageBody } from '#protocol/message';
import { type Bc, type BcCode, CmdProto } from '#protocol/pairs';
import type { Connection } from './Connection';
import { Session } from './Session';
import type { PlayerRecord } from './Store';
import type { World } from './world';

/** Player on one server, online or offline. Bots (simulated players) use this class, too. */
export class Player {
  private ownVisit: Session | undefined;
  /** Whether features start with the progress of an advanced player: true for bots, and in some tests. */
  hasPast: boolean;

  constructor(
    readonly world: World,
    readonly record: PlayerRecord,
  ) {
    this.hasPast = this.isNeighbour;
    this.ownVisit = record.visit && Session.found(record.visit);
  }

  /** Session since the player's latest login. Survives disconnects and restarts of the server. */
  get visit(): Session | undefined {
    return this.ownVisit;
  }
  set visit(visit: Session | undefined) {
    this.ownVisit = visit;
    this.record.visit = visit?.record;
  }

  get id(): number {
    return this.record.playerId;
  }

  /** Whether this player is a bot (simulated player), which has no account. */
  get isNeighbour(): boolean {
    return this.record.account === '';
  }

  get connection(): Connection | undefined {
    return this.visit?.connection;
  }

  get isOnline(): boolean {
    const { visit, world } = this;
    return !!visit && (!!visit.connection || world.clock.now() < visit.expectedUntil);
  }

  /**
   * Sends a broadcast. If the connection is lost, the message follows after the reconnect; without a session it is
   * dropped.
   */
  tell<C extends BcCode>(code: C, body: MessageBody<Bc<C>>): void {
    this.visit?.tell(code, CmdProto.broadcasts[code].encode(body as never).finish());
  }
}
