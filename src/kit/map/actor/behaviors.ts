import { ItemVO } from '#data/item/ItemVO';
import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { BuildingBubbleBuyUI } from '#ui/kit/map/BuildingBubbleBuy';
import { type Actor, ActorDirection, EActorState } from './Actor';
import { createSpeechBubble, MIN_BUBBLE_HEIGHT } from './speechBubble';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.BehaviorFinish]: Actor['vo'];
  }
}

export enum EBehaviorType {
  Move = 0,
  Dialogue = 1,
  Buy = 2,
  CheckOut = 3,
  Action = 4,
  ActionEnd = 5,
  Rest = 6,
}

const MONEY = 200012;
/** Offset of a speech bubble from the actor's position, in pixels. */
const BUBBLE_OFFSET = { x: -20, y: -150 };

/** Base class of an actor's timed actions, such as walking or talking. Sends `BehaviorFinish` at the end. */
export abstract class BaseBehavior {
  abstract readonly type: EBehaviorType;
  isFinish = false;
  protected owner: Actor | null = null;
  private shown: Node | null = null;

  start(owner: Actor): void {
    this.owner = owner;
    this.begin(owner);
  }

  protected abstract begin(owner: Actor): void;

  /** Clears timers and removes the speech bubble or icon. */
  clear(): void {
    clock.clearAll(this);
    this.show(null);
    this.owner = null;
  }

  protected finish(): void {
    const { owner } = this;
    if (this.isFinish || !owner) return;
    this.isFinish = true;
    const { vo } = owner;
    this.clear();
    if (!owner.destroyed) AppFacade.it.eventAll(NotifyName.BehaviorFinish, vo);
  }

  protected after(ms: number, then: () => void): void {
    clock.once(ms, this, () => {
      if (this.owner?.destroyed) this.clear();
      else then.call(this);
    });
  }

  /** Shows a node beside the actor, and removes the previous one. */
  protected show(node: Node | null, x = 0, y = 0): void {
    this.shown?.destroy();
    this.shown = node;
    if (!node || !this.owner) return;
    // Undo the actor's scale and mirroring, so that text stays readable.
    const size = 1 / Math.abs(this.owner.scaleY);
    node.scale(this.owner.scaleX < 0 ? -size : size, size);
    this.owner.addChild(node).pos(x, y - node.height * (size - 1));
  }

  protected say(text: string): void {
    const bubble = createSpeechBubble(text);
    // Move taller bubbles up, so that they don't cover the actor's face.
    this.show(bubble, BUBBLE_OFFSET.x, BUBBLE_OFFSET.y + MIN_BUBBLE_HEIGHT - bubble.height);
  }
}

/** Walks along a path of map positions. If the path is empty or null, the behaviour ends in the next frame. */
export class MoveBehavior extends BaseBehavior {
  readonly type = EBehaviorType.Move;

  constructor(private paths: readonly XY[] | null) {
    super();
  }

  protected begin(owner: Actor): void {
    if (this.paths?.length) {
      owner.changeState(EActorState.Walk);
      this.face(owner);
    }
    // Wait for the next frame even if the path is empty. If the behaviour ended at once, a listener that responds with
    // another walk would cause an endless loop.
    clock.frameLoop(1, this, this.step);
  }

  private step(): void {
    const { owner } = this;
    if (!owner || owner.destroyed) {
      this.clear();
      return;
    }
    let way = (clock.delta / Second) * owner.speed;
    while (this.paths?.length) {
      const goal = this.paths[0]!;
      const [dx, dy] = [goal.x - owner.x, goal.y - owner.y];
      const left = Math.hypot(dx, dy);
      if (left > way) {
        owner.pos(owner.x + (dx / left) * way, owner.y + (dy / left) * way);
        break;
      }
      way -= left;
      owner.pos(goal.x, goal.y);
      this.paths = this.paths.slice(1);
      this.face(owner);
    }
    owner.setAlpha(owner.map?.isShileByMapPos(owner.x, owner.y) ? 0.5 : 1);
    if (!this.paths?.length) this.finish();
  }

  private face(owner: Actor): void {
    const goal = this.paths?.[0];
    if (goal) owner.changeDirection(owner.x > goal.x ? ActorDirection.Left : ActorDirection.Right);
  }

  override clear(): void {
    if (this.owner && !this.owner.destroyed) this.owner.changeState(EActorState.Idle);
    super.clear();
  }
}

export class DialogueBehavior extends BaseBehavior {
  readonly type = EBehaviorType.Dialogue;

  constructor(private readonly text: string) {
    super();
  }

  protected begin(): void {
    this.say(this.text);
    this.after(3000, this.finish);
  }
}

export class BuyBehavior extends BaseBehavior {
  readonly type = EBehaviorType.Buy;

  constructor(private readonly skin = '') {
    super();
  }

  protected begin(): void {
    const bubble = new BuildingBubbleBuyUI();
    if (this.skin) bubble.imgIcon.skin = this.skin;
    this.show(bubble, -140, -180);
    this.after(3000, this.finish);
  }
}

export class CheckOutBehavior extends BaseBehavior {
  readonly type = EBehaviorType.CheckOut;

  protected begin(): void {
    this.say(Language.m23);
    this.after(2000, this.pay);
  }

  private pay(): void {
    const coin = new Image();
    coin.skin = new ItemVO(MONEY).getItemIcon();
    coin.size(50, 50);
    this.show(coin, -80, -130);
    this.after(2000, this.finish);
  }
}

/**
 * Plays an animation of the actor, such as eating, for ten seconds. An optional speech bubble is visible during the
 * first three seconds.
 */
export class ActionBehavior extends BaseBehavior {
  readonly type: EBehaviorType = EBehaviorType.Action;

  constructor(
    private readonly action: string,
    private readonly text = '',
  ) {
    super();
  }

  protected begin(owner: Actor): void {
    owner.playState(this.action);
    if (this.text) {
      this.say(this.text);
      this.after(3000, this.fallSilent);
    }
    this.after(10_000, this.finish);
  }

  protected fallSilent(): void {
    this.show(null);
  }
}

export class RestBehavior extends ActionBehavior {
  override readonly type = EBehaviorType.Rest;

  protected override fallSilent(): void {
    this.say('ZZZZZ...');
  }
}

export class ActionEndBehavior extends BaseBehavior {
  readonly type = EBehaviorType.ActionEnd;

  protected begin(owner: Actor): void {
    owner.changeState(EActorState.Idle);
    this.after(1000, this.finish);
  }
}
