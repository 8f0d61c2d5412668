import type { Node, XY } from '#engine/Node';
import { type BuildingCustomerEventRef, IndustryRefMgr } from '#features/business/building/IndustryRefs';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { type Actor, ActorDirection, type ActorVO, EActorType } from '#kit/map/actor/Actor';
import { ActorFactory } from '#kit/map/actor/ActorFactory';
import {
  ActionBehavior,
  ActionEndBehavior,
  type BaseBehavior,
  BuyBehavior,
  CheckOutBehavior,
  DialogueBehavior,
  EBehaviorType,
  MoveBehavior,
  RestBehavior,
} from '#kit/map/actor/behaviors';
import { ActorIndustry } from './ActorIndustry';
import { IndustryEvent } from './IndustryEvent';
import type { Seat, Seats } from './seats';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when a customer begins to use a piece of furniture. The value is the customer's data, never null. */
    [NotifyName.BehaviorAction]: ActorVO | null;
    /** Furniture slot, and whether a customer is using the furniture. */
    [NotifyName.SwitchFurnitureSkin]: readonly [slot: number, inUse: boolean];
  }
}

ActorFactory.register(EActorType.Industry, ActorIndustry);

const { Move, Dialogue, Buy, CheckOut, Action, ActionEnd, Rest } = EBehaviorType;

const lines: Readonly<Partial<Record<IndustryEvent, readonly EBehaviorType[]>>> = {
  [IndustryEvent.Stroll]: [Move, Dialogue, Move],
  [IndustryEvent.Buy]: [Move, Action, ActionEnd, Buy, Move, CheckOut, Move],
  [IndustryEvent.Reception]: [Move, Action, ActionEnd, Move],
  [IndustryEvent.Interact]: [Move, Action, ActionEnd, Move, CheckOut, Move],
  [IndustryEvent.Rest]: [Move, Rest, ActionEnd, Move, CheckOut, Move],
};

/** Lists the steps of a customer's visit in their order, such as walking, buying and paying. */
export const getBehaviorLine = (kind: IndustryEvent): readonly EBehaviorType[] => lines[kind] ?? [];

const SHADED = 0.5;
/** Distance between the members of a group, in pixels. */
const ELBOW = 58;

/** Parses "x,y". */
export function parsePoint(text: string): XY {
  const [x = 0, y = 0] = text.split(',').map(Number);
  return { x, y };
}

const eventOf = (actor: Actor) => IndustryRefMgr.it.getCustomerEventRef(actor.vo?.refId ?? 0);

/** Creates the behaviour for step `actor.vo.data` of a customer's visit. Returns null after the last step. */
export function getBehavior(actor: ActorIndustry): BaseBehavior | null {
  const event = eventOf(actor);
  if (!event) return null;
  const line = getBehaviorLine(event.eventType);
  const step = Number(actor.vo?.data);
  switch (line[step]) {
    case EBehaviorType.Move: {
      const goal = step === 0 ? event.eventPoint : step === line.length - 1 ? event.point2 : event.payment;
      return new MoveBehavior(wayTo(actor, parsePoint(goal)));
    }
    case EBehaviorType.Dialogue:
      return new DialogueBehavior(actor.getDialogue());
    case EBehaviorType.Buy:
      return new BuyBehavior();
    case EBehaviorType.CheckOut:
      return new CheckOutBehavior();
    case EBehaviorType.Action:
      return new ActionBehavior(event.action, actor.getDialogue());
    case EBehaviorType.ActionEnd:
      return new ActionEndBehavior();
    case EBehaviorType.Rest:
      return new RestBehavior(event.action, actor.getDialogue());
    default:
      return null;
  }
}

function wayTo(actor: ActorIndustry, goal: XY): readonly XY[] | null {
  const way = actor.map?.findPath(actor.x, actor.y, goal.x, goal.y) ?? null;
  if (!way?.length) {
    GameLog.error(`${Language.m22}${goal.x},${goal.y}`);
    return way;
  }
  return [...way.slice(0, -1), besideOthers(actor, goal)];
}

/**
 * Shifts the position for a member of a group, so that the members don't overlap. Returns the position unchanged if the
 * shifted one is blocked on the map.
 */
function besideOthers({ aside, map }: ActorIndustry, { x, y }: XY): XY {
  const place = { x: x + aside * ELBOW, y: y - (aside * ELBOW) / 4 };
  return map?.isMoveableByMapPos(place.x, place.y) ? place : { x, y };
}

export const getRole = (
  refId: number,
  loadedCallback?: (actor: ActorIndustry) => void,
  shopper?: number,
): ActorIndustry | null =>
  ActorFactory.createActor(
    {
      refId,
      type: EActorType.Industry,
      mediatorName: 'IndustryMain',
      loadedCallback: loadedCallback as ActorVO['loadedCallback'],
    },
    shopper,
  ) as ActorIndustry | null;

/** Adds a seat for a furniture slot. The parameters are the fields of `Seat`. */
export function initPos(
  seats: Seats,
  slot: number,
  direction: boolean,
  index: number,
  x: number,
  y: number,
  { fixed = 0, exist = '', face = '', hide = false }: Partial<Seat> = {},
): void {
  seats.set(slot, [...(seats.get(slot) ?? []), { direction, index, x, y, fixed, exist, face, hide }]);
}

/** Opacity of a character: 0 if hidden by furniture, half behind an object on the map, otherwise 1. */
export function alphaOf({ x, y, map, isHidden, isPlaced }: ActorIndustry): number {
  if (isHidden) return 0;
  return !isPlaced && map?.isShileByMapPos(x, y) ? SHADED : 1;
}

/**
 * Moves a customer to a free seat when the customer begins to use furniture, and back into the room afterwards. Returns
 * the taken or freed seat, if any.
 */
export function behaviorHandle(
  scene: Node,
  seats: Seats,
  actor: ActorIndustry,
  fixed: readonly number[] = [],
): Seat | undefined {
  const event = eventOf(actor);
  const now = actor.behaviorMgr.curType;
  if (!event || now === null) return undefined;
  if (now === EBehaviorType.ActionEnd) {
    const place = besideOthers(actor, parsePoint(event.eventPoint));
    scene.addChild(actor).pos(place.x, place.y);
    actor.isPlaced = false;
    actor.isHidden = false;
    actor.setAlpha(alphaOf(actor));
    return freeSeat(seats, actor);
  }
  if (now !== EBehaviorType.Action && now !== EBehaviorType.Rest) return undefined;
  const slot = event.furniture;
  const shopper = actor.getShopperRef()?.refId;
  const seat = seats.get(slot)?.find((one) => (fixed.includes(slot) ? one.fixed === shopper : !one.exist));
  if (!seat) return undefined;
  take(scene, slot, actor, seat);
  showUse(event, true);
  seat.exist = actor.vo!.uniqueId!;
  AppFacade.it.eventAll(NotifyName.BehaviorAction, actor.vo);
  faceHandle(actor, seat);
  return seat;
}

function showUse({ furniture, change }: BuildingCustomerEventRef, inUse: boolean): void {
  if (change === 1) AppFacade.it.sendNotification(NotifyName.SwitchFurnitureSkin, [furniture, inUse]);
}

/** Frees the customer's seat. The furniture counts as in use until all its seats are free. */
export function freeSeat(seats: Seats, actor: ActorIndustry): Seat | undefined {
  const event = eventOf(actor);
  const own = seats.get(event?.furniture ?? 0) ?? [];
  const seat = own.find(({ exist }) => exist === actor.vo?.uniqueId);
  if (!event || !seat) return undefined;
  seat.exist = '';
  if (own.every(({ exist }) => !exist)) showUse(event, false);
  return seat;
}

function take(scene: Node, slot: number, actor: ActorIndustry, { direction, index, x, y, hide }: Seat): void {
  actor.isPlaced = true;
  actor.changeDirection(direction ? ActorDirection.Right : ActorDirection.Left);
  insertAtSlotLayer(scene, slot, actor, index);
  actor.pos(x, y);
  actor.isHidden = hide;
  actor.setAlpha(alphaOf(actor));
}

/** Adds a character to the room. `index` 1 = directly in front of the slot's first image, 0 = directly behind it. */
export function insertAtSlotLayer(scene: Node, slot: number, actor: Node, index: number): void {
  const anchor = scene.getChildByName(`${slot}_1`);
  if (!anchor) return;
  scene.addChild(actor);
  scene.setChildIndex(actor, scene.getChildIndex(anchor) + index);
}

/** Plays the variant of the customer's animation for this seat: the animation's name with the suffix `face`. */
export function faceHandle(actor: ActorIndustry, { face }: Seat): void {
  const action = eventOf(actor)?.action;
  if (!action || actor.behaviorMgr.curType !== EBehaviorType.Action) return;
  if (face) actor.playState(action + face);
  else if (action === 'chifan') actor.playState(`${action}01`);
}
