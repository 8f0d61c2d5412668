import type { Body } from '#protocol/message';
import type { Bc, BcCode } from '#protocol/pairs';
import type { Connection } from './Connection';
import type { PlayerRecord } from './Store';
import type { World } from './world';

interface Order {
  readonly productId: number;
  readonly price: number;
  readonly param: string;
  open: boolean;
}

/** One role on one server, online or not. */
export class Player {
  /** Set while the player is connected. */
  connection: Connection | undefined;
  sessionId = '';
  /** What was ordered since the world began to run, by order id. */
  readonly orders = new Map<string, Order>();

  constructor(
    readonly world: World,
    readonly record: PlayerRecord,
  ) {}

  get id(): number {
    return this.record.playerId;
  }

  /** What a feature remembers of the player: plain data, kept over restarts. */
  state<T extends object>(feature: string, fresh: () => T): T {
    const { features } = this.record;
    features[feature] ??= fresh();
    return features[feature] as T;
  }

  /** Pushes a broadcast; a player who is away finds the new state at the next login. */
  tell<C extends BcCode>(code: C, body: Body<Bc<C>>): void {
    this.connection?.tell(code, body);
  }
}
