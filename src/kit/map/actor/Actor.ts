import { loader } from '#engine/load/Loader';
import { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import type { MapFacade } from '../MapFacade';
import { BehaviorManager } from './BehaviorManager';

export enum EActorType {
  None = 0,
  /** The player's own figure. */
  Lead = 1,
  /** Customers and staff of the shops. */
  Industry = 2,
}

export enum EActorState {
  Idle = 0,
  Move = 1,
  Walk = 2,
}

/** The animation of each state. */
export const ActorState: Readonly<Record<EActorState, string>> = {
  [EActorState.Idle]: 'idle',
  [EActorState.Move]: 'move',
  [EActorState.Walk]: 'walk',
};

export enum ActorDirection {
  Left = 0,
  Right = 1,
}

/** What a scene knows of an actor. */
export interface ActorVO {
  readonly type: EActorType;
  readonly refId: number;
  /** The view that the actor belongs to. */
  readonly mediatorName: string;
  readonly loadedCallback?: (actor: Actor) => void;
  /** The scene's own. */
  data?: unknown;
  uniqueId?: string;
}

/** Customer events whose people never stand still. */
const RESTLESS = [210, 212];

/** Somebody who walks about a map and acts. Its own kind says what it looks like. */
export class Actor extends Node {
  readonly behaviorMgr = new BehaviorManager(this);
  readonly initSpeed = 130;
  /** Points a second. */
  speed = this.initSpeed;
  /** On which it walks; its place says so. */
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
      // It may have begun to act before its looks came.
      if (!this.animation) this.changeState(EActorState.Idle);
      vo.loadedCallback?.(this);
    });
  }

  get vo(): ActorVO | null {
    return this.record;
  }

  /** The skeleton file; nobody is seen without one. */
  getUrl(): string {
    return '';
  }

  /** A kind's own preparations, before its looks are loaded. */
  protected init(): void {}

  changeState(state: EActorState): void {
    const isRestless = state === EActorState.Idle && RESTLESS.includes(this.record?.refId ?? 0);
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

  /** Of the figure alone: what it says stays readable. */
  setAlpha(alpha: number): void {
    if (this.skeleton) this.skeleton.alpha = alpha;
  }

  protected override onDestroy(): void {
    this.behaviorMgr.clear();
    const isLoaded = this.skeleton?.isLoaded;
    this.skeleton?.destroy();
    this.skeleton = null;
    // Stays as long as others look the same. One that is still on its way may be awaited by others.
    if (isLoaded) loader.clear(this.getUrl());
  }
}
