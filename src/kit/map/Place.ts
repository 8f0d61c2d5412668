import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import { Script } from '#engine/Script';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import type { Actor, ActorVO } from './actor/Actor';
import type { BaseBehavior } from './actor/behaviors';
import { MapFacade } from './MapFacade';

const LOOK_FRAMES = 5;

/**
 * Somewhere to walk about: a script on the scene that shows it. Its map comes and goes with the scene. Whoever comes in
 * does one thing after another, as `next` says, and is gone when nothing is left to do. It is open while it can be seen:
 * nobody walks where nobody looks.
 */
export abstract class Place<Person extends Actor = Actor> extends Script {
  /** Its own, once it has come. */
  map: MapFacade | null = null;
  private isOpen = false;
  private readonly present = new Map<string, Person>();

  protected abstract readonly mapName: string;
  /** False: the scene brings its own ground. */
  protected readonly drawsGround: boolean = false;

  /** Lets people in. Timers of the place itself end when it closes. */
  protected abstract open(): void;

  protected abstract next(person: Person): BaseBehavior | null;

  /** What lies on the map is shown in here. */
  protected get ground(): Node {
    return this.owner;
  }

  get people(): readonly Person[] {
    return [...this.present.values()];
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
    this.owner.frameLoop(LOOK_FRAMES, this.look);
  }

  private readonly look = (): void => {
    const { isSeen } = this.owner;
    if (isSeen !== this.isOpen) {
      this.isOpen = isSeen;
      if (isSeen) this.open();
      else this.close();
    }
    if (isSeen) this.sortPeople();
  };

  /** Whoever is nearer stands in front. */
  protected sortPeople(): void {
    this.owner.sortChildren((a, b) => a.y - b.y);
  }

  /** Somebody comes in, and looks around for a moment before she begins. */
  protected enter(person: Person, { x, y }: XY, moment = 0): void {
    person.map = this.map;
    this.owner.addChild(person).pos(x, y);
    this.present.set(person.vo!.uniqueId!, person);
    clock.once(moment, person, () => this.goOn(person.vo));
  }

  private goOn(vo: ActorVO | null): void {
    const person = this.present.get(vo?.uniqueId ?? '');
    if (!person) return;
    const behavior = this.next(person);
    if (behavior) this.begin(person, behavior);
    else this.leave(person);
  }

  protected begin(person: Person, behavior: BaseBehavior): void {
    person.behaviorMgr.add(behavior);
  }

  protected leave(person: Person): void {
    this.present.delete(person.vo!.uniqueId!);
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
