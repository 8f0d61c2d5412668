import type { Body } from '#protocol/message';
import { type Bc, type BcCode, CmdProto } from '#protocol/pairs';
import type { Connection } from './Connection';
import { Session } from './Session';
import type { PlayerRecord } from './Store';
import type { World } from './world';

/** One role on one server, online or not. */
export class Player {
  private ownVisit: Session | undefined;
  /** Has from the beginning what somebody has who played this far: neighbours do, and players of some tests. */
  hasPast: boolean;

  constructor(
    readonly world: World,
    readonly record: PlayerRecord,
  ) {
    this.hasPast = this.isNeighbour;
    this.ownVisit = record.visit && Session.found(record.visit);
  }

  /** From a login to the next one, also when the world is started again meanwhile. */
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

  /** Somebody who lives here without anybody playing her. */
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

  /** Says what happened. Who lost her line hears it when she is back, and who logs in finds the new state. */
  tell<C extends BcCode>(code: C, body: Body<Bc<C>>): void {
    this.visit?.tell(code, CmdProto.broadcasts[code].encode(body as never).finish());
  }
}
