import { Animation } from '#engine/ani/Animation';
import { clock } from '#engine/Clock';
import { Node, type XY } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';
import { BuildingBubbleItemUI } from '#ui/building/BuildingBubbleItem';
import { MainInterfaceDialogRefMgr } from './MainInterfaceDialogRefMgr';

export type Facing = 'idle' | 'idle_b' | 'move' | 'move_b';

/** Pictures of each action, for most people of the street. */
const FRAMES: Readonly<Record<Facing, number>> = { idle: 2, idle_b: 2, move: 4, move_b: 4 };
const FRAME_MS = 500;
/** Points a millisecond: about free, and between two points. */
const FREE_SPEED = 0.008;
const POINT_SPEED = 0.004;
const STAND_MS = 1000;
const SPEAK_MS = 5000;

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

/** What a walker does next is one of these, again and again. */
const CYCLES = {
  idle: [stand, standBack],
  horizontal: [left, right, stand, standBack],
  vertical: [up, down, stand, standBack],
  horizontalPoint: [left, right, stand],
  verticalPoint: [up, down, stand],
} as const satisfies Record<string, readonly Move[]>;

export type Cycle = keyof typeof CYCLES;

/** A small figure that strolls about a panel of the street, and sometimes says a line. */
export class MainLittlePeopleAnimation extends Node {
  private readonly figure = this.addChild(new Animation());
  private from: XY = { x: 0, y: 0 };
  private to: XY = { x: 0, y: 0 };
  private baseScale = 1;
  private followsHeight = false;
  private cycle: Cycle = 'idle';
  private bubble: BuildingBubbleItemUI | null = null;
  private talks = false;

  constructor(private readonly skin: string) {
    super();
    this.figure.interval = FRAME_MS;
    this.mouseEnabled = false;
  }

  /** Free to go anywhere on the parent. */
  addToParent(parent: Node, x: number, y: number, scale = 1): void {
    this.place(parent, { x, y }, { x: parent.width, y: parent.height }, scale);
  }

  /** Goes to and fro between two points. */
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

  /** The further away, the smaller. */
  setIsNeedToChangeScale(follows: boolean): void {
    this.followsHeight = follows;
  }

  play(cycle: Cycle): void {
    this.cycle = cycle;
    if (!this.parent) return;
    const move = oneOf<Move>(CYCLES[cycle])!;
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
    this.go(move, target, move.x || move.y ? whole / FREE_SPEED : STAND_MS, scale);
  }

  private goBetweenPoints(move: Move): void {
    const { from, to } = this;
    const target = move.x > 0 || move.y < 0 ? to : move.x < 0 || move.y > 0 ? from : { x: this.x, y: this.y };
    const way = move.x ? to.x - from.x : to.y - from.y;
    const share = to.y === from.y ? 0 : (target.y - from.y) / (to.y - from.y);
    const scale = this.followsHeight ? this.baseScale * (1 + (move.x ? this.baseScale : share)) : this.baseScale;
    this.go(move, target, move.x || move.y ? Math.abs(way) / POINT_SPEED : STAND_MS, scale);
  }

  private go({ facing }: Move, target: XY, ms: number, scale: number): void {
    const stays = target.x === this.x && target.y === this.y;
    this.show(stays && facing.startsWith('move') ? 'idle' : facing);
    clearTweens(this);
    tween(this, { ...target, scaleX: scale, scaleY: scale }, ms, { done: () => this.play(this.cycle) });
  }

  private show(facing: Facing): void {
    const folder = `effect/mainLittlePeople/${this.skin}/${this.skin}-${facing}`;
    this.figure.images = Array.from({ length: FRAMES[facing] }, (_, i) => `${folder}_${i}.png`);
    this.figure.pos(-36, -104);
    this.figure.play(0, true);
  }

  pause(): void {
    this.figure.stop();
    clearTweens(this);
  }

  start(): void {
    this.play(this.cycle);
  }

  /** Now and then a line, in a bubble that lies in another node and follows the figure. */
  addTalkParent(layer: Node): void {
    const bubble = layer.addChild(new BuildingBubbleItemUI());
    bubble.visible = false;
    bubble.mouseEnabled = false;
    this.bubble = bubble;
    this.frameLoop(1, this.moveBubble);
    this.speakLater();
  }

  private speakLater(): void {
    this.timer(15_000 + 25_000 * Math.random(), this.speak);
  }

  private speak(): void {
    const line = oneOf(MainInterfaceDialogRefMgr.it.getRefs());
    if (this.bubble && line) this.bubble.lbContent.text = line.desc;
    this.talks = true;
    this.timer(SPEAK_MS, this.fallSilent);
  }

  private fallSilent(): void {
    this.talks = false;
    this.speakLater();
  }

  private moveBubble(): void {
    const { bubble, parent } = this;
    if (!bubble?.parent || !parent) return;
    bubble.visible = this.talks;
    if (!this.talks) return;
    const at = bubble.parent.globalToLocal(parent.localToGlobal({ x: this.x, y: this.y }));
    // Its picture hangs above the bubble's own place.
    bubble.pos(at.x - bubble.width / 2, at.y - 20);
  }

  protected override onDestroy(): void {
    clock.release(this);
    this.bubble?.destroy();
  }
}

const oneOf = <T>(list: readonly T[]): T | undefined => list[Math.floor(Math.random() * list.length)];
