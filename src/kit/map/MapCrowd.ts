import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import { Script } from '#engine/Script';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import type { Actor, ActorVO } from './actor/Actor';
import type { BaseBehavior } from './actor/behaviors';
import { MapFacade } from './MapFacade';

const VISIBILITY_CHECK_FRAMES = 5;

/**
 * Base script of scenes in which characters walk on a map, such as a shop with customers. `next` chooses an actor's
 * next behaviour, or returns null to remove the actor.
 */
export abstract class MapCrowd<Person extends Actor = Actor> extends Script {
  /** Null until the map has loaded. */
  map: MapFacade | null = null;
  private isOpen = false;
  private readonly actors = new Map<string, Person>();

  protected abstract readonly mapName: string;
  /** Whether to draw the map's ground tiles. False if the scene has a background of its own. */
  protected readonly drawsGround: boolean = false;

  /**
   * Adds the first actors when the scene becomes visible. Timers that are bound to this script, such as `clock.loop(ms,
   * this, …)`, stop when the scene is hidden.
   */
  protected abstract open(): void;

  protected abstract next(person: Person): BaseBehavior | null;

  /** Node that contains the map. */
  protected get ground(): Node {
    return this.owner;
  }

  get people(): readonly Person[] {
    return [...this.actors.values()];
  }

  override onAwake(): void {
    AppFacade.it.listen(this, { [NotifyName.BehaviorFinish]: this.goOn });
    void this.fetchMap();
  }

  private async fetchMap(): Promise<void> {
    const map = await MapFacade.createMap(this.mapName, this.drawsGround);
    if (this.owner.destroyed) {
      map.destroy();
      return;
    }
    this.map = map;
    this.ground.addChild(map.mapRoot);
    this.owner.frameLoop(VISIBILITY_CHECK_FRAMES, this.checkVisibility);
  }

  private readonly checkVisibility = (): void => {
    const { isSeen } = this.owner;
    if (isSeen !== this.isOpen) {
      this.isOpen = isSeen;
      if (isSeen) this.open();
      else this.close();
    }
    if (isSeen) this.sortPeople();
  };

  /** Sorts the actors by their y position, so that nearer ones are drawn in front. */
  protected sortPeople(): void {
    this.owner.sortChildren((a, b) => a.y - b.y);
  }

  /** Adds an actor at a map position. Its first behaviour starts after `moment` milliseconds. */
  protected enter(person: Person, { x, y }: XY, moment = 0): void {
    person.map = this.map;
    this.owner.addChild(person).pos(x, y);
    this.actors.set(person.vo!.uniqueId!, person);
    clock.once(moment, person, () => this.goOn(person.vo));
  }

  private goOn(vo: ActorVO | null): void {
    const person = this.actors.get(vo?.uniqueId ?? '');
    if (!person) return;
    const behavior = this.next(person);
    if (behavior) this.begin(person, behavior);
    else this.leave(person);
  }

  protected begin(person: Person, behavior: BaseBehavior): void {
    person.behaviorMgr.add(behavior);
  }

  protected leave(person: Person): void {
    this.actors.delete(person.vo!.uniqueId!);
    person.destroy();
  }

  private close(): void {
    clock.clearAll(this);
    for (const person of this.people) this.leave(person);
  }

  override onDestroy(): void {
    this.close();
    this.map?.destroy();
  }
}
