import { setImmediate } from 'node:timers/promises';
import type { Socket } from '#framework/net/SocketMgr';
import { SECOND } from '#world/Clock';
import type { World } from '#world/world';
import { Line } from './Line';

interface Event {
  readonly time: number;
  readonly run: () => void;
}

/** Everything between a client and its world, in the game's time. It is as bad as phones know it, once it is told to. */
export class Network {
  now = 0;
  /** What the client sent so far. */
  requests = 0;
  private events: Event[] = [];
  private line: Line | null = null;
  private offlineUntil = 0;
  private slowUntil = 0;

  constructor(
    private readonly world: World,
    private readonly random: () => number,
  ) {}

  createSocket = (): Socket => {
    const line = new Line(this);
    const { client } = line;
    const { send } = client;
    client.send = (data) => {
      this.requests++;
      send(data);
    };
    this.line = line;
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

  /** What is due arrives one by one, so that the client can finish with each before the next one. */
  async pass(ms: number): Promise<void> {
    const end = this.now + ms;
    for (;;) {
      const due = this.events.filter(({ time }) => time <= end);
      const next = due.reduce<Event | undefined>((a, b) => (a && a.time <= b.time ? a : b), undefined);
      if (!next) break;
      this.events = this.events.filter((event) => event !== next);
      // An answer leaves when its question arrives, not when all this time has passed.
      this.now = Math.max(this.now, next.time);
      next.run();
      await setImmediate();
    }
    this.now = end;
  }

  get isOpen(): boolean {
    return this.line?.isOpen ?? false;
  }

  /** From now on nothing goes wrong any more; what has gone wrong, the client must find out itself. */
  heal(): void {
    this.offlineUntil = 0;
    this.slowUntil = 0;
  }

  /** One thing goes wrong. Gives its name. */
  disturb(): string {
    const faults = { cut: this.cut, silent: this.silence, slow: this.slow, offline: this.leave };
    const names = Object.keys(faults) as (keyof typeof faults)[];
    const name = names[Math.floor(this.random() * names.length)]!;
    faults[name].call(this);
    return name;
  }

  private cut(): void {
    if (!this.line?.isOpen) return;
    this.line.die(this.random() < 0.5, this.between(0, 60 * SECOND));
    this.line.endClient();
  }

  private silence(): void {
    if (this.line?.isOpen) this.line.die(this.random() < 0.5, this.between(30 * SECOND, 200 * SECOND));
  }

  private slow(): void {
    this.slowUntil = this.now + this.between(5 * SECOND, 20 * SECOND);
  }

  private leave(): void {
    this.offlineUntil = this.now + this.between(SECOND, 30 * SECOND);
    this.cut();
  }

  private between(low: number, high: number): number {
    return low + this.random() * (high - low);
  }
}
