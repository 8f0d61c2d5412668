import type { Texture } from 'pixi.js';
import type { Size } from '../Node';
import { Skinned } from './Skinned';
import { cutCells } from './states';

/** Plays the cells of a sprite sheet in a loop, or shows one cell. Raises 'complete' at the last cell. */
export class Clip extends Skinned {
  private columns = 1;
  private rows = 1;
  private cellWidth = 0;
  private cellHeight = 0;
  private shownIndex = 0;
  private period = 50;
  private playing = false;

  get clipX(): number {
    return this.columns;
  }
  set clipX(value: number) {
    this.columns = value || 1;
    this.sizeChanged();
  }
  get clipY(): number {
    return this.rows;
  }
  set clipY(value: number) {
    this.rows = value || 1;
    this.sizeChanged();
  }
  /**
   * Width of a cell in pixels; 0 = width of the picture divided by `clipX`, the number of columns. `clipHeight` works
   * the same way.
   */
  get clipWidth(): number {
    return this.cellWidth;
  }
  set clipWidth(value: number) {
    this.cellWidth = value;
    this.sizeChanged();
  }
  get clipHeight(): number {
    return this.cellHeight;
  }
  set clipHeight(value: number) {
    this.cellHeight = value;
    this.sizeChanged();
  }

  get index(): number {
    return this.shownIndex;
  }
  set index(value: number) {
    if (value === this.shownIndex) return;
    this.shownIndex = value;
    this.sizeChanged();
  }

  /** Milliseconds for which each cell is shown. */
  get interval(): number {
    return this.period;
  }
  set interval(value: number) {
    this.period = value;
    if (this.playing) this.play();
  }

  get autoPlay(): boolean {
    return this.playing;
  }
  set autoPlay(value: boolean) {
    if (value) this.play();
    else this.stop();
  }

  play(): void {
    this.playing = true;
    this.timerLoop(this.period, this.next);
  }

  stop(): void {
    this.playing = false;
    this.clearTimer(this.next);
  }

  get total(): number {
    return this.columns * this.rows;
  }

  private next(): void {
    this.index = (this.shownIndex + 1) % this.total;
    if (this.shownIndex === this.total - 1) this.event('complete');
  }

  protected override get part(): Texture | null {
    const { texture } = this;
    if (!texture) return null;
    return cutCells(texture, this.columns, this.rows, this.cellWidth, this.cellHeight)[this.shownIndex] ?? null;
  }

  protected override measure(): Size {
    return this.part ? super.measure() : { width: 1e-5, height: 1e-5 };
  }
}
