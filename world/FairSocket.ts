import { WebSocket } from 'ws';

/**
 * Maximum time in milliseconds for handling messages of one client in a row. The rest wait until other clients had
 * their turn.
 */
const TIME_SLICE = 50;

/** WebSocket that keeps a client with many requests from blocking the others. Waiting messages keep their order. */
export class FairSocket extends WebSocket {
  private turnEnds = 0;
  private waiting: [event: string | symbol, ...facts: unknown[]][] = [];

  override emit(event: string | symbol, ...facts: unknown[]): boolean {
    if (this.turnEnds === 0) {
      this.turnEnds = performance.now() + TIME_SLICE;
      setImmediate(() => this.nextTurn());
    }
    if (this.waiting.length === 0 && performance.now() < this.turnEnds) return super.emit(event, ...facts);
    this.waiting.push([event, ...facts]);
    return true;
  }

  private nextTurn(): void {
    const { waiting } = this;
    this.turnEnds = 0;
    this.waiting = [];
    // Pause reading from the socket while messages are waiting.
    if (waiting.length > 0) this.pause();
    else this.resume();
    for (const [event, ...facts] of waiting) this.emit(event, ...facts);
  }
}
