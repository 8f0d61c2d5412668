import { clock } from '../Clock';
import { type Callback, call } from '../Handler';
import { hooks } from '../hooks';
import { Node } from '../Node';
import type { SkeletonAnimation } from './data';
import type { Pose } from './Pose';
import { SkeletonFile } from './SkeletonFile';
import { SkeletonRenderer } from './SkeletonRenderer';

interface Wish {
  readonly animation: string | number;
  readonly loop: boolean;
}

/**
 * Plays the animations of a skeleton file. Raises 'started', 'label' at each event in the animation, 'complete' after
 * each loop, and 'stopped' after `stop` or a single play, even if the file is missing.
 */
export class Skeleton extends Node {
  /** Playback speed; 1 is normal. */
  rate = 1;
  protected pose: Pose | null = null;
  private held: SkeletonFile | null = null;
  private wanted = '';
  private waiting = false;
  private readonly renderer = new SkeletonRenderer();
  private current: SkeletonAnimation | null = null;
  private playRequest: Wish | null = null;
  private looping = false;
  /** Position in the animation in seconds. Negative before the first tick, so that events at 0 are raised, too. */
  private time = -1;

  constructor() {
    super();
    this.addOwn(this.renderer.view);
  }

  /** Path of the skeleton file. Scenes set it. */
  get url(): string {
    return this.wanted;
  }
  set url(path: string) {
    this.load(path);
  }

  get isLoaded(): boolean {
    return this.held !== null;
  }

  get isLoading(): boolean {
    return this.waiting;
  }

  get isPlaying(): boolean {
    return this.playRequest !== null;
  }

  get animationNames(): string[] {
    return this.pose?.data.animations.map((animation) => animation.name) ?? [];
  }

  /** Length of the current animation in milliseconds, at normal speed. */
  get duration(): number {
    return this.current && this.pose ? this.pose.durationOf(this.current) * 1000 : 0;
  }

  /**
   * Loads and shows a file. Its first animation loops, unless `play` was called or `autoPlay` is false. `done` gets
   * this skeleton, even if the file is missing, but isn't called after the skeleton was destroyed.
   */
  load(path: string, done?: Callback | null, autoPlay = true): this {
    if (path !== this.wanted) {
      this.unload();
      this.wanted = path;
      if (path) hooks.skinTaken(path, this);
    }
    this.waiting = path !== '' && !this.held;
    if (this.waiting && autoPlay) this.playRequest ??= { animation: 0, loop: true };
    else if (this.held && autoPlay) this.play(0, true);
    if (!path) {
      call(done, this);
      return this;
    }
    const isMissing = (): boolean => !this.destroyed && this.wanted === path && !this.held;
    let isTold = false;
    const onCame = (file: SkeletonFile | null): void => {
      if (isMissing() && (this.waiting || file)) this.take(file);
      if (!isTold && !this.destroyed) call(done, this);
      isTold = true;
    };
    SkeletonFile.load(path, onCame, isMissing);
    return this;
  }

  private unload(): void {
    this.halt();
    if (this.wanted) hooks.skinDropped(this.wanted, this);
    this.wanted = '';
    this.held?.letGo();
    this.held = null;
    this.pose = null;
    this.current = null;
    this.renderer.clear();
  }

  /** Plays an animation from the beginning, even if it is already playing. */
  play(animation: string | number = 0, loop = false): this {
    this.playRequest = { animation, loop };
    if (this.waiting) return this;
    const animations = this.pose?.data.animations ?? [];
    const next = typeof animation === 'number' ? animations[animation] : animations.find((a) => a.name === animation);
    // Reset bones and slots that only the previous animation has moved.
    if (this.current && this.current !== next) this.pose?.apply(this.current, -1);
    this.current = next ?? null;
    this.looping = loop;
    this.time = -1;
    this.frameLoop(1, this.tick);
    this.event('started');
    if (next) this.show(0);
    return this;
  }

  /** Stops at the current frame. */
  stop(): this {
    if (!this.playRequest) return this;
    this.halt();
    // Hidden skeletons aren't posed. Apply the final pose now, so that it is correct when the skeleton is shown again.
    if (!this.isSeen) this.settle();
    this.event('stopped');
    return this;
  }

  /** Shows another attachment in a slot, or none. */
  setAttachment(slot: string, attachment: string | null): void {
    this.pose?.findSlot(slot)?.show(attachment);
    this.redraw();
  }

  /** Position of a bone's origin in this node's coordinates. */
  boneAt(name: string): { x: number; y: number } | null {
    const bone = this.pose?.findBone(name);
    return bone ? { x: bone.worldX, y: 0 - bone.worldY } : null;
  }

  /** Updates the pose and draws it, for example after clothes were added. */
  protected settle(): void {
    if (this.current) this.pose?.apply(this.current, Math.max(0, this.time));
    this.redraw();
  }

  /** Draws the current pose again, for example after an attachment was changed. */
  protected redraw(): void {
    if (!this.pose) return;
    this.pose.update();
    this.renderer.draw(this.pose);
  }

  protected take(file: SkeletonFile | null): void {
    this.waiting = false;
    if (file) {
      this.held = file.hold();
      this.pose = file.pose();
      this.redraw();
    }
    if (this.playRequest) this.play(this.playRequest.animation, this.playRequest.loop);
  }

  private halt(): void {
    this.playRequest = null;
    this.clearTimer(this.tick);
  }

  private tick(): void {
    const { current, pose } = this;
    if (!current || !pose) {
      if (this.looping) this.clearTimer(this.tick);
      else this.stop();
      return;
    }
    const end = pose.durationOf(current);
    const before = this.time;
    const now = Math.max(0, before) + (clock.delta / 1000) * this.rate;
    if (now < end || end === 0) {
      this.time = end === 0 ? 0 : now;
      this.show(this.time);
      this.raiseLabels(current, before, this.time);
      if (end === 0 && !this.looping && this.current === current) this.stop();
      return;
    }
    this.time = this.looping ? now % end : end;
    this.show(this.time);
    this.raiseLabels(current, before, end);
    // A listener may have started another animation.
    if (this.current !== current || !this.playRequest) return;
    if (!this.looping) {
      this.stop();
      return;
    }
    this.raiseLabels(current, -1, this.time);
    this.event('complete');
  }

  /** Poses the skeleton only while it is visible; its time advances anyway. */
  private show(time: number): void {
    if (!this.pose || !this.current || !this.isSeen) return;
    this.pose.apply(this.current, time);
    this.redraw();
  }

  private raiseLabels(animation: SkeletonAnimation, after: number, until: number): void {
    for (const label of animation.labels) {
      if (label.time <= after || label.time > until) continue;
      // Sound paths are relative to the skeleton file.
      if (label.audio && this.isSeen) hooks.soundCalled(this.wanted.replace(/[^/]*$/, label.audio), label.volume);
      this.event('label', label);
    }
  }

  protected override onDestroy(): void {
    this.held?.letGo();
    this.held = null;
    this.pose = null;
    this.renderer.clear();
  }
}
