import { WebSocket } from 'ws';

/** In milliseconds. Who asks for more than fits in waits until others had their turn. */
const TURN = 50;

/** Lets others speak in between, however much somebody asks at once. What waits keeps its order. */
export class FairSocket extends WebSocket {
  private turnEnds = 0;
  private waiting: [event: string | symbol, ...facts: unknown[]][] = [];

  override emit(event: string | symbol, ...facts: unknown[]): boolean {
    if (this.turnEnds === 0) {
      this.turnEnds = performance.now() + TURN;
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
    // Meanwhile nothing new is taken from the line.
    if (waiting.length > 0) this.pause();
    else this.resume();
    for (const [event, ...facts] of waiting) this.emit(event, ...facts);
  }
}
