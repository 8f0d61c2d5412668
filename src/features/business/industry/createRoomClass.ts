import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import type { BuildingCustomerEventRef } from '#features/business/building/IndustryRefs';
import { Second } from '#framework/constants';
import { MathUtil } from '#framework/util/MathUtil';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { DialogueBehavior } from '#kit/map/actor/behaviors';
import type { IndustryScene1UI } from '#ui/industry/scene/IndustryScene1';
import { ActorIndustry, PERSON_SCALE } from './ActorIndustry';
import { behaviorHandle, getRole, initPos, insertAtSlotLayer } from './behaviour';
import { customerSeats, type Seat, type Seats, staffPositions } from './seats';

/** Isometric map of a room: row with the wall and the door, and x of the map's middle in pixels. */
const WALL_ROW = 13;
const MAP_MIDDLE = 1728;

/** Whether a position is in the street behind the room. */
export const isInStreet = ({ x, y }: XY): boolean => y / 32 - (x - MAP_MIDDLE) / 64 < WALL_ROW;

/** Creates the base class for a shop's room. In the slots `fixedSlots`, each seat belongs to one character. */
export function createRoomClass(
  Layout: new () => IndustryScene1UI,
  building: number,
  fixedSlots: readonly number[] = [],
) {
  return class extends Layout {
    /** Shop id. */
    dataSource = building;
    readonly _posDict: Seats = new Map();
    readonly _staffPosDict: Seats = new Map();
    readonly _eventIds = new Set<number>();

    constructor() {
      super();
      this.bg.skin = BigResPathUtils.getIndustrySceneBg();
    }

    /** Loads the seats and the staff positions of this shop. */
    update(): void {
      const isHere = ([slot]: readonly [number, ...unknown[]]): boolean => Math.floor(slot / 100) % 10 === building;
      this._posDict.clear();
      this._staffPosDict.clear();
      for (const place of customerSeats.filter(isHere)) initPos(this._posDict, ...place);
      for (const place of staffPositions.filter(isHere)) initPos(this._staffPosDict, ...place);
    }

    getPos(slot: number): readonly Seat[] {
      return this._posDict.get(slot) ?? [];
    }

    /**
     * Adds a staff member for each activity in `events`. Skips activities whose staff member is already in the room.
     */
    updateStaff(events: readonly BuildingCustomerEventRef[]): void {
      for (const { refId, furniture, action } of events) {
        const station = this._staffPosDict.get(furniture)?.[0];
        if (!station || this._eventIds.has(refId)) continue;
        this._eventIds.add(refId);
        const actor = getRole(refId, (one) => one.playState(action));
        if (!actor) continue;
        actor.isPlaced = true;
        actor.scale(station.direction ? PERSON_SCALE : -PERSON_SCALE, PERSON_SCALE);
        actor.pos(station.x, station.y);
        insertAtSlotLayer(this, furniture, actor, station.index);
        clock.once(Second * MathUtil.randomInt(3, 5), actor, () => this.addDialogueBehavior(actor));
      }
    }

    addDialogueBehavior(actor: ActorIndustry): void {
      actor.behaviorMgr.add(new DialogueBehavior(actor.getRandomDialogue()));
      clock.once(Second * MathUtil.randomInt(10, 20), actor, () => this.addDialogueBehavior(actor));
    }

    behaviorHandle(actor: ActorIndustry): void {
      behaviorHandle(this, this._posDict, actor, fixedSlots);
    }

    /** Sets the drawing order: background, people in the street, furniture, then people who walk in the room. */
    sortPeople(): void {
      const depth = (node: Node): number => {
        if (node === this.bg) return -2;
        if (!(node instanceof ActorIndustry) || node.isPlaced) return 0;
        return isInStreet(node) ? -1 : node.y;
      };
      this.sortChildren((a, b) => depth(a) - depth(b));
    }
  };
}

/** Room of a shop. The classes `IndustryScene1` to `IndustryScene8` have this type. */
export type IndustryScene = InstanceType<ReturnType<typeof createRoomClass>>;
