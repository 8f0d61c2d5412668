import { clock } from '../Clock';
import { ease } from '../ease';
import { type Callback, call } from '../Handler';
import type { Node } from '../Node';
import { type PointerEvent, stage, TAP_SLACK, type WheelEvent } from '../Stage';
import { clearTweens, tween } from '../Tween';
import { Image } from './Image';
import { barSkinOf } from './looks';
import { Skinned } from './Skinned';

/**
 * Minimum drag in pixels before scrolling starts where a horizontal and a vertical scroll area overlap. The direction
 * of a shorter drag isn't clear yet.
 */
const CLEAR_MOVE = 6;
/** Factor by which the scroll speed changes each millisecond after the player has lifted the finger. */
const GLIDE = 0.9975;
/** Factor by which the scroll speed changes each millisecond while the content is beyond its end. */
const GLIDE_OUTSIDE = 0.98;
/** Speed in pixels per millisecond below which gliding stops. */
const MIN_SPEED = 0.03;
/** Time span before the end of a drag in which the speed for gliding is measured, in milliseconds. */
const SPEED_SPAN = 100;
/**
 * Minimum time span in milliseconds for calculating the drag speed. Otherwise a swipe within a single frame would
 * scroll far too fast.
 */
const MIN_SPEED_SPAN = 50;

/**
 * Scroll bars that the current touch could move, innermost first. The first one that starts to scroll removes the
 * others.
 */
let rivals: ScrollBar[] = [];

/**
 * Scrolls an area by touch or mouse wheel. The bar itself is only visible with a skin. Raises 'change' at each new
 * position, 'start' and 'end' for each drag or scroll animation, and 'reachend' when the player has scrolled to the end
 * of the content.
 */
export class ScrollBar extends Skinned {
  /** Whether the player can scroll, by touch or mouse wheel. */
  touchScrollEnable = true;
  /** Whether the bar is hidden while the content doesn't move. */
  hide = false;
  /** Maximum distance in pixels that the content can be dragged beyond an end; 0 = none. */
  elasticDistance = 200;
  /** Duration in milliseconds of the animation that returns content dragged beyond an end. */
  elasticBackTime = 300;
  /** Pauses scrolling by touch while true. A drag in progress continues when this is false again. */
  disableDrag = false;
  /** Called when the player touches the area. Returns false if the touch must not scroll, despite the name. */
  isLockedFun: Callback | null = null;
  /** Whether new drags and the mouse wheel are ignored. Lists set this while they fill their cells. */
  held = false;
  private thumb: Image | null = null;
  private least = 0;
  private most = 0;
  private at = 0;
  private window = 0;
  private content: Node | null = null;
  private contentInput: boolean | undefined;
  private isDown = false;
  private isMoving = false;
  private pressPoint = 0;
  private lastPoint = 0;
  private speed = 0;
  private trail: { time: number; point: number }[] = [];
  private toldEnd = false;

  constructor(readonly isVertical: boolean) {
    super();
    this.visible = false;
  }

  get value(): number {
    return this.at;
  }
  set value(value: number) {
    this.moveTo(Math.min(Math.max(value, this.least), Math.max(this.most, this.least)));
  }
  get min(): number {
    return this.least;
  }
  set min(value: number) {
    this.setRange(value, this.most);
  }
  get max(): number {
    return this.most;
  }
  set max(value: number) {
    this.setRange(this.least, value);
  }

  /**
   * Sets the scroll range and the visible length (`window`) in pixels. Moves the current value into the new range if
   * necessary.
   */
  setRange(min: number, max: number, window = this.window): void {
    this.least = min;
    this.most = max;
    this.window = window;
    if (!this.isDown && !this.isMoving) this.value = this.at;
    this.placeThumb();
  }

  /**
   * Scrolls when the player drags `area` or turns the mouse wheel over it. During a drag, `content` receives no pointer
   * events, so that nothing is tapped.
   */
  attach(area: Node, content: Node): void {
    this.content = content;
    area.on('mousedown', this, this.onPress).on('mousewheel', this, this.onWheel);
  }

  private onWheel(event: WheelEvent): void {
    if (!this.touchScrollEnable || this.held || this.isDown) return;
    const before = this.at;
    this.stopScroll();
    this.value += this.isVertical ? event.deltaY : event.deltaX;
    if (this.at === before) return;
    event.stopPropagation();
    this.toldEnd = false;
    this.tellEnd();
  }

  /** Stops any movement at the current position. */
  stopScroll(): void {
    clearTweens(this);
    this.clearTimer(this.glide);
    this.speed = 0;
    this.endMove();
  }

  tweenTo(value: number, ms: number, done?: Callback): void {
    this.stopScroll();
    this.startMove();
    const end = Math.min(Math.max(value, this.least), Math.max(this.most, this.least));
    tween(this, { value: end }, ms, {
      done: () => {
        this.endMove();
        call(done);
      },
    });
  }

  /** Starts a drag at the current pointer position, even if the touch didn't begin on the scroll area. */
  startDragForce(): void {
    this.takeFinger();
  }

  private onPress(event: PointerEvent): void {
    if (!this.touchScrollEnable || this.held) return;
    if (this.isLockedFun && call(this.isLockedFun, event) === false) return;
    this.stopScroll();
    this.takeFinger();
  }

  private takeFinger(): void {
    this.dropFinger();
    rivals = [...rivals.filter((bar) => bar.isDown), this];
    this.isDown = true;
    this.pressPoint = this.pointer;
    this.lastPoint = this.pointer;
    this.trail = [{ time: clock.now, point: this.pointer }];
    this.toldEnd = false;
    this.contentInput = this.content?.mouseEnabled;
    this.frameLoop(1, this.drag);
    stage.on('mouseup', this, this.release).on('mousecancel', this, this.release);
  }

  private dropFinger(): void {
    if (!this.isDown) return;
    this.isDown = false;
    rivals = rivals.filter((bar) => bar !== this);
    this.clearTimer(this.drag);
    stage.offAllCaller(this);
    if (this.content) this.content.mouseEnabled = this.contentInput;
  }

  /** Leaves the drag to another scroll bar. Content that was beyond an end still springs back. */
  private giveWay(): void {
    this.dropFinger();
    if (!this.isOutside) return;
    this.startMove();
    this.springBack();
  }

  /** Pointer position in the scroll direction, in this node's coordinates: a scroll area may be scaled on the stage. */
  private get pointer(): number {
    const { x, y } = this.globalToLocal({ x: stage.pointerX, y: stage.pointerY });
    return this.isVertical ? y : x;
  }

  private get canScroll(): boolean {
    return this.most > this.least;
  }

  private drag(): void {
    if (this.disableDrag) return;
    const fromPress = Math.abs(this.pointer - this.pressPoint);
    if (!this.isMoving) {
      if (Math.abs(this.pointer - this.lastPoint) * stage.resolution <= 1 || !this.wins(fromPress)) return;
      for (const rival of rivals) if (rival !== this) rival.giveWay();
      this.startMove();
    }
    if (this.content) this.content.mouseEnabled = fromPress < TAP_SLACK ? this.contentInput : false;
    const move = this.pointer - this.lastPoint;
    this.lastPoint = this.pointer;
    this.trail.push({ time: clock.now, point: this.pointer });
    while (this.trail[1]!.time <= clock.now - SPEED_SPAN) this.trail.shift();
    if (move === 0) return;
    this.moveTo(this.at - move * this.dragShare(move));
    this.tellEnd();
  }

  /**
   * Whether this scroll bar handles the drag. In nested scroll areas, the innermost bar that can scroll in the
   * direction of the drag does.
   */
  private wins(move: number): boolean {
    const others = rivals.filter((bar) => bar !== this && bar.canScroll);
    if (!this.canScroll && others.length > 0) return false;
    const across = others.filter((bar) => bar.isVertical !== this.isVertical);
    if (across.length > 0) {
      const sideways = Math.max(...across.map((bar) => Math.abs(bar.pointer - bar.pressPoint)));
      if (move < CLEAR_MOVE || sideways > move) return false;
    }
    const along = rivals.find((bar) => bar.isVertical === this.isVertical && (bar.canScroll || bar === this));
    return along === this;
  }

  /** Pixels that the content scrolls for each pixel of a drag: 1 within the scroll range, less beyond an end. */
  private dragShare(move: number): number {
    const past = this.at < this.least ? this.at - this.least : Math.max(0, this.at - this.most);
    if (past === 0) return 1;
    const outward = Math.sign(past) === -Math.sign(move);
    return outward ? Math.max(0, 1 - Math.abs(past) / this.elasticDistance) : 0.5;
  }

  private release(): void {
    // Scroll by the finger's movement since the last frame before calculating the speed.
    this.drag();
    this.dropFinger();
    if (!this.isMoving && !this.isOutside) return;
    const { time, point } = this.trail[0]!;
    this.speed = (point - this.pointer) / Math.max(clock.now - time, MIN_SPEED_SPAN);
    this.startMove();
    this.frameLoop(1, this.glide);
  }

  private get isOutside(): boolean {
    return this.at < this.least || this.at > Math.max(this.most, this.least);
  }

  private glide(): void {
    const ms = clock.delta;
    this.speed *= (this.isOutside ? GLIDE_OUTSIDE : GLIDE) ** ms;
    if (Math.abs(this.speed) > MIN_SPEED) {
      this.moveTo(this.at + this.speed * ms);
      this.tellEnd();
      return;
    }
    this.clearTimer(this.glide);
    if (this.isOutside) this.springBack();
    else this.endMove();
  }

  private springBack(): void {
    const end = this.at < this.least ? this.least : Math.max(this.most, this.least);
    tween(this, { overshoot: end }, this.elasticBackTime, { ease: ease.quadOut, done: () => this.endMove() });
  }

  /** Scroll position for the spring-back animation. Unlike `value`, this position can lie beyond the ends. */
  get overshoot(): number {
    return this.at;
  }
  set overshoot(value: number) {
    this.moveTo(value);
  }

  private moveTo(value: number): void {
    const reach = this.canScroll ? this.elasticDistance : 0;
    const next = Math.min(Math.max(value, this.least - reach), Math.max(this.most, this.least) + reach);
    if (next === this.at) return;
    this.at = next;
    this.placeThumb();
    this.event('change', next);
  }

  private tellEnd(): void {
    if (this.toldEnd || !this.canScroll || this.at < this.most) return;
    this.toldEnd = true;
    this.event('reachend');
  }

  private startMove(): void {
    if (this.isMoving) return;
    this.isMoving = true;
    this.placeThumb();
    this.event('start');
  }

  private endMove(): void {
    if (!this.isMoving) return;
    this.isMoving = false;
    this.placeThumb();
    this.event('end');
  }

  protected override skinChanged(): void {
    if (!this.skin) return;
    this.thumb ??= this.addChildAt(new Image(), 0);
    this.thumb.skin = barSkinOf(this.skin);
  }

  protected override onResize(): void {
    super.onResize();
    this.placeThumb();
  }

  private placeThumb(): void {
    this.visible = this.skin.trim() !== '' && this.canScroll && (!this.hide || this.isMoving);
    if (!this.visible || !this.thumb) return;
    const range = this.most - this.least;
    const track = this.isVertical ? this.height : this.width;
    const length = Math.max(30, (track * this.window) / (this.window + range));
    const share = Math.min(1, Math.max(0, (this.at - this.least) / range));
    const start = (track - length) * share;
    if (this.isVertical) this.thumb.pos(0, start).size(this.width, length);
    else this.thumb.pos(start, 0).size(length, this.height);
  }

  protected override onDestroy(): void {
    this.dropFinger();
  }
}
