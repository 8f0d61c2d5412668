import { EventEmitter } from 'node:events';
import type { WebSocket } from 'ws';
import type { Socket } from '#framework/net/SocketMgr';
import { Connection } from '#world/Connection';
import type { World } from '#world/world';
import type { FakeNetwork } from './FakeNetwork';

enum State {
  Opening,
  Open,
  Closing,
  Closed,
}

/** Close codes that a WebSocket reports: for a connection that was closed normally, and for one that broke. */
const CLOSED = 1005;
const BROKEN = 1006;

/** Server side of the simulated connection. */
class ServerSocket extends EventEmitter {
  readonly OPEN = State.Open;
  readyState = State.Open;

  constructor(private readonly line: FakeConnection) {
    super();
  }

  send = (data: Uint8Array): void => this.line.toClient((client) => client.onmessage?.({ data: data.slice().buffer }));

  close(): void {
    this.readyState = State.Closing;
    this.line.toClient(() => this.line.endClient());
    this.end(CLOSED);
  }

  terminate(): void {
    this.close();
  }

  end(code: number): void {
    if (this.readyState === State.Closed) return;
    this.readyState = State.Closed;
    this.emit('close', code);
  }
}

/** Simulated connection between a client and a server. Messages arrive in the order of sending, or get lost. */
export class FakeConnection {
  readonly client: Socket & { readyState: number } = {
    binaryType: '',
    readyState: State.Opening,
    onopen: null,
    onmessage: null,
    onerror: null,
    onclose: null,
    send: (data) => this.toWorld((end) => end.emit('message', Buffer.from(data))),
    close: () => this.hangUp(),
  };
  private readonly end = new ServerSocket(this);
  /** Whether messages no longer reach the client. Both ends still consider the connection open. */
  private isDead = false;
  /** Whether messages that were on their way to the server when the connection broke are lost. */
  private isCut = false;
  private lastArrival = 0;

  constructor(private readonly network: FakeNetwork) {}

  get isOpen(): boolean {
    return this.client.readyState === State.Open && !this.isDead;
  }

  open(world: World): void {
    this.toClient((client) => {
      new Connection(world, this.end as unknown as WebSocket);
      client.readyState = State.Open;
      client.onopen?.({});
    });
  }

  /**
   * Breaks the connection without a close event. With `losesAll`, messages that are already on their way to the server
   * get lost, too. The server's socket closes after `noticedAfter` milliseconds.
   */
  die(losesAll: boolean, noticedAfter: number): void {
    this.isDead = true;
    this.isCut = losesAll;
    this.network.later(noticedAfter, () => this.end.end(BROKEN));
  }

  toClient(arrive: (client: FakeConnection['client']) => void): void {
    this.deliver(() => {
      if (!this.isDead && this.client.readyState !== State.Closed) arrive(this.client);
    });
  }

  endClient(): void {
    if (this.client.readyState === State.Closed) return;
    this.client.readyState = State.Closed;
    this.client.onclose?.({ target: this.client });
  }

  private toWorld(arrive: (end: ServerSocket) => void): void {
    // Messages that the client sends after the break are always lost.
    if (this.isDead) return;
    this.deliver(() => {
      if (!this.isCut && this.end.readyState === State.Open) arrive(this.end);
    });
  }

  private hangUp(): void {
    this.toWorld((end) => end.end(CLOSED));
    this.endClient();
  }

  private deliver(arrive: () => void): void {
    this.lastArrival = Math.max(this.lastArrival, this.network.now + this.network.latency());
    this.network.later(this.lastArrival - this.network.now, arrive);
  }
}
