import { setImmediate } from 'node:timers/promises';
import type { Socket } from '#framework/net/SocketMgr';
import { SECOND } from '#world/Clock';
import type { World } from '#world/world';
import { FakeConnection } from './FakeConnection';

interface Event {
  readonly time: number;
  readonly run: () => void;
}

/** Simulates the network between a client and its local server. Reliable until `disturb` causes a fault. */
export class FakeNetwork {
  now = 0;
  /** Number of messages that the client has sent. */
  requests = 0;
  private events: Event[] = [];
  private connection: FakeConnection | null = null;
  private offlineUntil = 0;
  private slowUntil = 0;

  constructor(
    private readonly world: World,
    private readonly random: () => number,
  ) {}

  createSocket = (): Socket => {
    const line = new FakeConnection(this);
    const { client } = line;
    const { send } = client;
    client.send = (data) => {
      this.requests++;
      send(data);
    };
    this.connection = line;
    if (this.now < this.offlineUntil) this.later(100, () => line.endClient());
    else line.open(this.world);
    return client;
  };

  latency(): number {
    return this.now < this.slowUntil ? this.between(SECOND, 4 * SECOND) : this.between(20, 200);
  }

  later(ms: number, run: () => void): void {
    this.events.push({ time: this.now + ms, run });
  }

  /**
   * Advances the time by `ms`. Delivers messages one by one, so that the client can process each before the next one
   * arrives.
   */
  async pass(ms: number): Promise<void> {
    const end = this.now + ms;
    for (;;) {
      const due = this.events.filter(({ time }) => time <= end);
      const next = due.reduce<Event | undefined>((a, b) => (a && a.time <= b.time ? a : b), undefined);
      if (!next) break;
      this.events = this.events.filter((event) => event !== next);
      // Set the time to the arrival of this message, so that the server sends its response at that moment.
      this.now = Math.max(this.now, next.time);
      next.run();
      await setImmediate();
    }
    this.now = end;
  }

  get isOpen(): boolean {
    return this.connection?.isOpen ?? false;
  }

  /**
   * Ends slow and offline periods. Doesn't repair connections that have broken silently, because the client must detect
   * these.
   */
  heal(): void {
    this.offlineUntil = 0;
    this.slowUntil = 0;
  }

  /** Causes a random fault and returns its name. */
  disturb(): string {
    const faults = { cut: this.cut, silent: this.silence, slow: this.slow, offline: this.goOffline };
    const names = Object.keys(faults) as (keyof typeof faults)[];
    const name = names[Math.floor(this.random() * names.length)]!;
    faults[name].call(this);
    return name;
  }

  /** Closes the connection, as on a phone that goes to sleep. The client can't reconnect until `heal` is called. */
  sleep(): void {
    this.offlineUntil = Number.POSITIVE_INFINITY;
    this.connection?.die(false, 0);
    this.connection?.endClient();
  }

  private cut(): void {
    if (!this.connection?.isOpen) return;
    this.connection.die(this.random() < 0.5, this.between(0, 60 * SECOND));
    this.connection.endClient();
  }

  private silence(): void {
    if (this.connection?.isOpen) this.connection.die(this.random() < 0.5, this.between(30 * SECOND, 200 * SECOND));
  }

  private slow(): void {
    this.slowUntil = this.now + this.between(5 * SECOND, 20 * SECOND);
  }

  private goOffline(): void {
    this.offlineUntil = this.now + this.between(SECOND, 30 * SECOND);
    this.cut();
  }

  private between(low: number, high: number): number {
    return low + this.random() * (high - low);
  }
}
