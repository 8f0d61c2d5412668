import type { PointerEvent } from '../Stage';
import { stage } from '../Stage';
import { Image } from './Image';
import { barSkinOf } from './looks';
import { Skinned } from './Skinned';

/** Knob on a track that selects a value from `min` to `max`. Raises 'change' with each new value. */
export class Slider extends Skinned {
  private readonly knob = this.addChildAt(new Image(), 0);
  private least = 0;
  private most = 100;
  private step = 1;
  private at = 0;
  private runs: 'horizontal' | 'vertical' = 'horizontal';

  constructor() {
    super();
    this.mouseEnabled = true;
  }

  get value(): number {
    return this.at;
  }
  set value(value: number) {
    const stepped = this.step > 0 ? this.least + Math.round((value - this.least) / this.step) * this.step : value;
    const next = Math.min(Math.max(stepped, this.least), Math.max(this.most, this.least));
    if (next === this.at) return;
    this.at = next;
    this.placeKnob();
    this.event('change', next);
  }
  get min(): number {
    return this.least;
  }
  set min(value: number) {
    this.least = value;
    this.rangeChanged();
  }
  get max(): number {
    return this.most;
  }
  set max(value: number) {
    this.most = value;
    this.rangeChanged();
  }
  /** Distance between two selectable values; 0 = any value can be selected. */
  get tick(): number {
    return this.step;
  }
  set tick(value: number) {
    this.step = value;
    this.rangeChanged();
  }
  get direction(): 'horizontal' | 'vertical' {
    return this.runs;
  }
  set direction(value: 'horizontal' | 'vertical') {
    this.runs = value;
    this.placeKnob();
  }
  /** Picture of the slider's knob. By default, `barSkinOf` derives its path from the skin. */
  get barSkin(): string {
    return this.knob.skin;
  }
  set barSkin(value: string) {
    this.knob.skin = value;
    this.knob.on('loaded', this, this.placeKnob);
  }

  private rangeChanged(): void {
    this.value = this.at;
    this.placeKnob();
  }

  override event(type: string, data?: unknown): boolean {
    if (type === 'mousedown') this.startDrag(data as PointerEvent);
    return super.event(type, data);
  }

  private startDrag(event: PointerEvent): void {
    // A list or panel around the slider must not scroll while the knob is dragged.
    event.stopPropagation();
    stage.on('mousemove', this, this.follow).on('mouseup', this, this.endDrag).on('mousecancel', this, this.endDrag);
    this.follow();
  }

  private endDrag(): void {
    stage.offAllCaller(this);
  }

  private follow(): void {
    const at = this.globalToLocal({ x: stage.pointerX, y: stage.pointerY });
    const share = this.runs === 'horizontal' ? at.x / this.width : at.y / this.height;
    this.value = this.least + Math.min(1, Math.max(0, share)) * (this.most - this.least);
  }

  protected override skinChanged(): void {
    if (this.skin && !this.knob.skin) this.barSkin = barSkinOf(this.skin);
  }

  protected override repaint(): void {
    super.repaint();
    this.placeKnob();
  }

  /** Centres the knob on the current value. */
  private placeKnob(): void {
    const share = this.most > this.least ? (this.at - this.least) / (this.most - this.least) : 0;
    const x = this.runs === 'horizontal' ? this.width * share : this.width / 2;
    const y = this.runs === 'horizontal' ? this.height / 2 : this.height * share;
    this.knob.pos(x - this.knob.width / 2, y - this.knob.height / 2);
  }

  /** Accepts taps on the track and on the knob, which may be larger than the track. */
  override hits(x: number, y: number): boolean {
    return super.hits(x, y) || this.knob.hits(x - this.knob.x, y - this.knob.y);
  }

  protected override onDestroy(): void {
    this.endDrag();
  }
}
