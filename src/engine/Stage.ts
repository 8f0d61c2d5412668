import { clock } from './Clock';
import { hooks } from './hooks';
import { Node, type XY } from './Node';
import { animatePress, animateRelease } from './press';

/** Mouse or touch event on a node, with the position on the stage. Not the browser's `PointerEvent`. */
export interface PointerEvent extends XY {
  readonly type: string;
  readonly target: Node;
  currentTarget: Node;
  readonly touchId: number;
  readonly stageX: number;
  readonly stageY: number;
  stopPropagation(): void;
}

/** Mouse wheel event on a node, with the distance in stage pixels. Not the browser's `WheelEvent`. */
export interface WheelEvent extends PointerEvent {
  readonly deltaX: number;
  readonly deltaY: number;
}

export type PointerAction = 'down' | 'move' | 'up' | 'cancel';

/** Optional details of pointer input: the finger (`touchId`) and the mouse button. */
export interface PointerInfo {
  touchId?: number;
  /** Whether the right mouse button was used. */
  right?: boolean;
}

interface Press {
  readonly touchId: number;
  readonly right: boolean;
  readonly target: Node;
  readonly x: number;
  readonly y: number;
  tap: boolean;
}

/** A press that moves less than this many pixels still counts as a tap. */
export const TAP_SLACK = 20;
export const DOUBLE_CLICK_MS = 300;

/** Root of the display tree. Handles pointer input of one finger at a time, and raises 'tap' for each tap. */
export class Stage extends Node {
  /** Device pixels per stage pixel. Texts are rendered at this scale. */
  resolution = 1;
  pointerX = 0;
  pointerY = 0;
  private press: Press | null = null;
  private over: readonly Node[] = [];
  private lastClick = { target: null as Node | null, time: Number.NEGATIVE_INFINITY };

  constructor() {
    super();
    this.name = 'stage';
    this.mouseEnabled = true;
    this.size(750, 1334);
    this.setOnStage(true);
  }

  pointer(action: PointerAction, x: number, y: number, info: PointerInfo = {}): void {
    const touchId = info.touchId ?? 0;
    if (this.press && this.press.touchId !== touchId) return;
    this.pointerX = x;
    this.pointerY = y;
    const target = this.nodeAt(x, y);
    if (action === 'down') this.onDown(target, touchId, info.right ?? false);
    else if (action === 'move') this.onMove(target, touchId);
    else this.onEnd(target, touchId, action === 'cancel');
  }

  /** Scrolls the innermost area under the pointer that can still scroll in the wheel's direction. */
  wheel(x: number, y: number, deltaX: number, deltaY: number): void {
    this.pointerX = x;
    this.pointerY = y;
    const target = this.nodeAt(x, y);
    const taken = this.bubble('mousewheel', target, 0, { deltaX, deltaY });
    // Most mouse wheels only scroll vertically: use them for horizontal lists, too.
    if (!taken && deltaX === 0) this.bubble('mousewheel', target, 0, { deltaX: deltaY, deltaY: 0 });
  }

  /** Topmost node that takes pointer input at a position. */
  nodeAt(x: number, y: number): Node {
    return nodeAt(this, x, y) ?? this;
  }

  private onDown(target: Node, touchId: number, right: boolean): void {
    // The end of the last press wasn't reported, for example because another window was opened.
    if (this.press) this.onEnd(target, touchId, true);
    this.press = { touchId, right, target, x: this.pointerX, y: this.pointerY, tap: true };
    this.hover(target, touchId);
    this.bubble(right ? 'rightmousedown' : 'mousedown', target, touchId);
    if (!right) animatePress(target);
  }

  private onMove(target: Node, touchId: number): void {
    const { press } = this;
    if (press?.tap && Math.hypot(this.pointerX - press.x, this.pointerY - press.y) >= TAP_SLACK) {
      press.tap = false;
      animateRelease();
    }
    this.hover(target, touchId);
    this.bubble('mousemove', target, touchId);
  }

  private onEnd(target: Node, touchId: number, cancelled: boolean): void {
    const { press } = this;
    this.press = null;
    if (!press) return;
    animateRelease();
    hooks.tapEnded(target);
    if (cancelled) {
      this.bubble('mousecancel', target, touchId);
      this.hover(this, touchId);
      return;
    }
    const right = press.right ? 'right' : '';
    this.bubble(`${right}mouseup`, target, touchId);
    if (press.tap) this.event('tap');
    const clicked = press.tap ? commonAncestor(press.target, target) : null;
    if (!clicked || clicked.destroyed) return;
    this.bubble(`${right}click`, clicked, touchId);
    const twice = clicked === this.lastClick.target && clock.real.now - this.lastClick.time < DOUBLE_CLICK_MS;
    this.lastClick = { target: twice ? null : clicked, time: clock.real.now };
    if (twice && !clicked.destroyed) this.bubble('doubleclick', clicked, touchId);
  }

  /** Raises 'mouseout' and 'mouseover' on each node that the pointer leaves or enters. These events don't bubble. */
  private hover(target: Node, touchId: number): void {
    const before = this.over;
    const now = ancestors(target);
    if (before[0] === target) return;
    this.over = now;
    for (const node of before) {
      if (!now.includes(node) && !node.destroyed) node.event('mouseout', this.makeEvent('mouseout', node, touchId));
    }
    for (const node of now) {
      if (!before.includes(node) && !node.destroyed)
        node.event('mouseover', this.makeEvent('mouseover', node, touchId));
    }
  }

  private bubble(type: string, target: Node, touchId: number, more?: object): boolean {
    let stopped = false;
    const event = this.makeEvent(type, target, touchId, () => {
      stopped = true;
    });
    Object.assign(event, more);
    for (const node of ancestors(target)) {
      if (stopped) break;
      event.currentTarget = node;
      node.event(type, event);
    }
    return stopped;
  }

  private makeEvent(type: string, target: Node, touchId: number, stopPropagation = () => {}): PointerEvent {
    const { pointerX: x, pointerY: y } = this;
    return { type, target, currentTarget: target, touchId, x, y, stageX: x, stageY: y, stopPropagation };
  }
}

function ancestors(node: Node): Node[] {
  const list: Node[] = [];
  for (let at: Node | null = node; at; at = at.parent) list.push(at);
  return list;
}

function commonAncestor(a: Node, b: Node): Node | null {
  for (let at: Node | null = a; at; at = at.parent) if (at.contains(b)) return at;
  return null;
}

/**
 * Returns the topmost node that takes pointer input at a position: `node` or a descendant. `x` and `y` are coordinates
 * in the parent of `node`.
 */
function nodeAt(node: Node, x: number, y: number): Node | null {
  if (!node.visible || !node.effectiveInput) return null;
  const at = node.view.place.applyInverse({ x, y });
  if (node.clip && !(at.x >= 0 && at.y >= 0 && at.x < node.width && at.y < node.height)) return null;
  for (let i = node.children.length - 1; i >= 0; i--) {
    const found = nodeAt(node.children[i]!, at.x, at.y);
    if (found) return found;
  }
  return node.hits(at.x, at.y) ? node : null;
}

export const stage = new Stage();
