import { loader } from '#engine/load/Loader';
import { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import type { MapFacade } from '../MapFacade';
import { BehaviorManager } from './BehaviorManager';

export enum EActorType {
  None = 0,
  /** The player's character */
  Lead = 1,
  /** Characters in the shops and in the street: customers, staff and passers-by */
  Industry = 2,
}

export enum EActorState {
  Idle = 0,
  Move = 1,
  Walk = 2,
}

/** Names of an actor's skeleton animations, by the actor's state. */
export const ActorState: Readonly<Record<EActorState, string>> = {
  [EActorState.Idle]: 'idle',
  [EActorState.Move]: 'move',
  [EActorState.Walk]: 'walk',
};

export enum ActorDirection {
  Left = 0,
  Right = 1,
}

/** Data that a scene passes to an actor. */
export interface ActorVO {
  readonly type: EActorType;
  readonly refId: number;
  /** Name of the view that shows the actor. */
  readonly mediatorName: string;
  readonly loadedCallback?: (actor: Actor) => void;
  /** Additional data that a scene stores with the actor. */
  data?: unknown;
  uniqueId?: string;
}

/**
 * Activities of customers (ids in `BuildingCustomerEventRef`) during which actors play the walk animation instead of
 * the idle animation.
 */
const ALWAYS_WALKING_EVENTS = [210, 212];

/** Animated character that walks on a map and runs behaviours. Subclasses define the skeleton. */
export class Actor extends Node {
  readonly behaviorMgr = new BehaviorManager(this);
  readonly initSpeed = 130;
  /** In pixels per second. */
  speed = this.initSpeed;
  /** Map that the actor walks on. Set by the scene. */
  map: MapFacade | null = null;
  protected record: ActorVO | null = null;
  protected extInfo: unknown;
  private skeleton: Skeleton | null = null;
  private animation = '';

  initActor(vo: ActorVO, extInfo?: unknown): void {
    vo.uniqueId = String(this.id);
    this.record = vo;
    this.extInfo = extInfo;
    this.init();
    const path = this.getUrl();
    if (!path) return;
    this.skeleton = this.addChild(new Skeleton());
    this.skeleton.load(path, (skeleton: Skeleton) => {
      if (!skeleton.isLoaded) return;
      // Play the idle animation, unless a behaviour has already chosen another one while the skeleton was loading.
      if (!this.animation) this.changeState(EActorState.Idle);
      vo.loadedCallback?.(this);
    });
  }

  get vo(): ActorVO | null {
    return this.record;
  }

  /** Path of the skeleton file, defined by subclasses. If the path is empty, the actor is invisible. */
  getUrl(): string {
    return '';
  }

  /** Hook for subclasses, called before the skeleton is loaded. */
  protected init(): void {}

  changeState(state: EActorState): void {
    const isRestless = state === EActorState.Idle && ALWAYS_WALKING_EVENTS.includes(this.record?.refId ?? 0);
    this.playState(ActorState[isRestless ? EActorState.Walk : state]);
  }

  playState(animation: string): void {
    this.animation = animation;
    this.skeleton?.play(animation, true);
  }

  changeDirection(direction: ActorDirection): void {
    const { skeleton } = this;
    if (skeleton) skeleton.scaleX = Math.abs(skeleton.scaleX) * (direction === ActorDirection.Left ? -1 : 1);
  }

  setActorScale(x: number, y: number): void {
    this.skeleton?.scale(x, y);
  }

  /** Sets the opacity of the character. Speech bubbles stay opaque. */
  setAlpha(alpha: number): void {
    if (this.skeleton) this.skeleton.alpha = alpha;
  }

  protected override onDestroy(): void {
    this.behaviorMgr.clear();
    const isLoaded = this.skeleton?.isLoaded;
    this.skeleton?.destroy();
    this.skeleton = null;
    // Free the skeleton file, unless other actors use it: `clear` checks this. Don't clear a file that is still
    // loading: other actors may be waiting for it.
    if (isLoaded) loader.clear(this.getUrl());
  }
}
