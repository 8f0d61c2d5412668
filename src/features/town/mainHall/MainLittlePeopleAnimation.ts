import { Animation } from '#engine/ani/Animation';
import { clock } from '#engine/Clock';
import { Node, type XY } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';
import { pickRandom } from '#framework/util/pickRandom';
import { createSpeechBubble, MIN_BUBBLE_HEIGHT } from '#kit/map/actor/speechBubble';
import { MainInterfaceDialogRefMgr } from './MainInterfaceDialogRefMgr';

type Facing = 'idle' | 'idle_b' | 'move' | 'move_b';

/** Figures whose standing animation has five images instead of two. */
const FIVE_IMAGE_SKINS: readonly string[] = ['zc_03', 'zc_04', 'zc_15'];
const imageCount = (skin: string, facing: Facing): number =>
  facing.startsWith('move') ? 4 : FIVE_IMAGE_SKINS.includes(skin) ? 5 : 2;
const FRAME_MS = 500;
/**
 * Maximum walking speeds at `pace` 1, in pixels per millisecond. `POINT_SPEED` is for figures that walk between two
 * points.
 */
const FREE_SPEED = 0.008;
const POINT_SPEED = 0.004;
const STAND_MS = 1000;
const SPEAK_MS = 5000;
/** Distance in pixels from the feet up to the top edge of a speech bubble with one line. */
const BUBBLE_TOP = 94;
/** Position of the feet in the images, in pixels. */
const FEET = { x: 36, y: 104 };

interface Move {
  readonly facing: Facing;
  readonly x: number;
  readonly y: number;
}

const stand: Move = { facing: 'idle', x: 0, y: 0 };
const standBack: Move = { facing: 'idle_b', x: 0, y: 0 };
const left: Move = { facing: 'move_b', x: -1, y: 0 };
const right: Move = { facing: 'move', x: 1, y: 0 };
const up: Move = { facing: 'move_b', x: 0, y: 1 };
const down: Move = { facing: 'move', x: 0, y: -1 };

/** Text of the last speech bubble on the street. The next bubble shows a different text. */
let lastText = '';

/** Possible moves for each kind of stroll. After each move, a figure picks the next move at random. */
const CYCLES = {
  idle: [stand, standBack],
  horizontal: [left, right, stand, standBack],
  vertical: [up, down, stand, standBack],
  horizontalPoint: [left, right, stand],
  verticalPoint: [up, down, stand],
} as const satisfies Record<string, readonly Move[]>;

/** Movement pattern of a strolling figure. In patterns with `Point`, the figure walks between two points. */
export type StrollCycle = keyof typeof CYCLES;

/** Small figure that strolls about the street and can show speech bubbles. */
export class MainLittlePeopleAnimation extends Node {
  /** Multiplier for the speed of the figure and its walking animation. */
  pace = 1;
  private readonly figure = this.addChild(new Animation());
  private from: XY = { x: 0, y: 0 };
  private to: XY = { x: 0, y: 0 };
  private baseScale = 1;
  private followsHeight = false;
  private cycle: StrollCycle = 'idle';
  private facing: Facing | null = null;
  private bubbleLayer: Node | null = null;
  private bubble: Node | null = null;
  private bubbleEndTime = 0;

  constructor(private readonly skin: string) {
    super();
    this.figure.pos(-FEET.x, -FEET.y);
    this.mouseEnabled = false;
  }

  /** Adds the figure to a node on which it can walk anywhere. */
  addToParent(parent: Node, x: number, y: number, scale = 1): void {
    this.place(parent, { x, y }, { x: parent.width, y: parent.height }, scale);
  }

  /** Adds the figure to a node on which it walks back and forth between two points. */
  addToParentOfPoint(parent: Node, x: number, y: number, toX: number, toY: number, scale = 1): void {
    this.place(parent, { x, y }, { x: toX, y: toY }, scale);
  }

  private place(parent: Node, from: XY, to: XY, scale: number): void {
    parent.addChild(this);
    this.pos(from.x, from.y).scale(scale);
    this.from = from;
    this.to = to;
    this.baseScale = scale;
    this.show('idle');
  }

  /** Sets whether the figure becomes smaller as it walks up the screen, for perspective. */
  setIsNeedToChangeScale(follows: boolean): void {
    this.followsHeight = follows;
  }

  play(cycle: StrollCycle): void {
    this.cycle = cycle;
    if (!this.parent) return;
    const move = pickRandom<Move>(CYCLES[cycle])!;
    if (cycle.endsWith('Point')) this.goBetweenPoints(move);
    else this.goFree(move);
  }

  private goFree(move: Move): void {
    const { width, height } = this.parent!;
    const reach = Math.random();
    const ahead = { x: Math.abs(this.to.x - this.x), y: Math.abs(this.to.y - this.y) };
    const way = move.x > 0 ? ahead.x : move.x < 0 ? -this.x : move.y > 0 ? -this.y : move.y < 0 ? ahead.y : 0;
    const whole = move.x > 0 ? Math.abs(width - this.x) : move.y < 0 ? Math.abs(height - this.y) : Math.abs(way);
    const target = { x: this.x + (move.x ? way * reach : 0), y: this.y + (move.y ? way * reach : 0) };
    const scale = this.followsHeight ? (target.y / height) * (1 - this.baseScale) + this.baseScale : this.baseScale;
    this.go(move, target, move.x || move.y ? whole / FREE_SPEED / this.pace : STAND_MS, scale);
  }

  private goBetweenPoints(move: Move): void {
    const { from, to } = this;
    const target = move.x > 0 || move.y < 0 ? to : move.x < 0 || move.y > 0 ? from : { x: this.x, y: this.y };
    const way = move.x ? to.x - from.x : to.y - from.y;
    const share = to.y === from.y ? 0 : (target.y - from.y) / (to.y - from.y);
    const scale = this.followsHeight ? this.baseScale * (1 + (move.x ? this.baseScale : share)) : this.baseScale;
    this.go(move, target, move.x || move.y ? Math.abs(way) / POINT_SPEED / this.pace : STAND_MS, scale);
  }

  private go({ facing }: Move, target: XY, ms: number, scale: number): void {
    const stays = target.x === this.x && target.y === this.y;
    this.show(stays && facing.startsWith('move') ? 'idle' : facing);
    const done = (): void => this.play(this.cycle);
    tween(this, { ...target, scaleX: scale, scaleY: scale }, ms, { replace: true, done });
  }

  private show(facing: Facing): void {
    const { figure } = this;
    if (facing !== this.facing) {
      const folder = `effect/mainLittlePeople/${this.skin}/${this.skin}-${facing}`;
      figure.images = Array.from({ length: imageCount(this.skin, facing) }, (_, i) => `${folder}_${i}.png`);
      this.facing = facing;
    }
    figure.interval = FRAME_MS / this.pace;
    figure.play(0, true);
  }

  pause(): void {
    this.figure.stop();
    clearTweens(this);
  }

  start(): void {
    this.play(this.cycle);
  }

  /** Stops the figure and turns it towards `x` until `start` is called. */
  turnTo(x: number): void {
    this.pause();
    this.show(x < this.x ? 'idle_b' : 'idle');
  }

  /** Makes the figure show speech bubbles on the node `layer`, with random pauses of 15 to 40 seconds. */
  addTalkParent(layer: Node): void {
    this.hearOn(layer);
    this.frameLoop(1, this.moveBubble);
    this.timer(randomPause(), this.speakRepeatedly);
  }

  private speakRepeatedly(): void {
    this.speak();
    this.bubbleEndTime = clock.now + SPEAK_MS;
    this.timer(SPEAK_MS + randomPause(), this.speakRepeatedly);
  }

  /** Sets the node to which speech bubbles are added. Without this node, `speak` shows nothing. */
  hearOn(layer: Node): void {
    this.bubbleLayer = layer;
  }

  /** Shows a speech bubble with a random text until `fallSilent` is called. */
  speak(): void {
    const others = MainInterfaceDialogRefMgr.it.getRefs().filter(({ desc }) => desc !== lastText);
    const line = pickRandom(others)?.desc ?? lastText;
    if (!this.bubbleLayer || !line) return;
    lastText = line;
    this.fallSilent();
    this.bubble = this.bubbleLayer.addChild(createSpeechBubble(line));
    this.bubbleEndTime = Number.POSITIVE_INFINITY;
    this.moveBubble();
  }

  fallSilent(): void {
    this.bubble?.destroy();
    this.bubble = null;
  }

  private moveBubble(): void {
    if (clock.now >= this.bubbleEndTime) this.fallSilent();
    const { bubble, parent } = this;
    if (!bubble?.parent || !parent) return;
    const at = bubble.parent.globalToLocal(parent.localToGlobal({ x: this.x, y: this.y }));
    // Bubbles with more lines grow upwards, so that they don't cover the face.
    bubble.pos(at.x - bubble.width / 2, at.y - BUBBLE_TOP + MIN_BUBBLE_HEIGHT - bubble.height);
  }

  protected override onDestroy(): void {
    this.fallSilent();
  }
}

/** Random pause before the next speech bubble, in milliseconds. */
const randomPause = (): number => 15_000 + 25_000 * Math.random();
