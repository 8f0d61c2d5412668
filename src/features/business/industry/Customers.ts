import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import type { BuildingCustomerEventRef } from '#features/business/building/IndustryRefs';
import { MathUtil } from '#framework/util/MathUtil';
import { pickRandom } from '#framework/util/pickRandom';
import { type BaseBehavior, EBehaviorType } from '#kit/map/actor/behaviors';
import { MapCrowd } from '#kit/map/MapCrowd';
import { type ActorIndustry, PERSON_SCALE } from './ActorIndustry';
import { alphaOf, freeSeat, getBehavior, getRole, parsePoint } from './behaviour';
import type { IndustryScene } from './createRoomClass';
import { pickShoppers } from './IndustryRules';

/** Position where the first groups of customers appear. Later groups appear at the `point` in their table row. */
const ENTRANCE = { x: 2136, y: 244 };
const FIRST_GROUPS = 3;
const FIRST_TIMES = [1500, 3000, 4500] as const;
const EVERY = 5000;
const HESITATION = 1000;
const ONE_AFTER_ANOTHER = 300;

/** Customers of a shop, who enter, look around, buy and leave. */
export class Customers extends MapCrowd<ActorIndustry> {
  /** Events for the next group of customers: what they may do in the shop, such as buying or resting. */
  events: readonly BuildingCustomerEventRef[] = [];
  /** Called when a customer pays. */
  onPay = (): void => {};
  private groups = 0;

  private get scene(): IndustryScene {
    return this.owner as IndustryScene;
  }
  protected get mapName(): string {
    return BuildingRefMgr.it.getBuildingRefById(this.scene.dataSource)?.map ?? '';
  }
  protected override get ground(): Node {
    return this.scene.container;
  }
  protected override sortPeople(): void {
    this.scene.sortPeople();
  }

  protected open(): void {
    this.groups = 0;
    this.addEvent();
    for (const time of FIRST_TIMES) clock.once(time, this, this.addEvent, [], false);
    clock.loop(EVERY, this, this.addEvent, [], false);
  }

  /** Lets a group of customers enter for a random activity. Skips activities that other customers are doing now. */
  private addEvent(): void {
    const event = pickRandom(this.events.filter(({ refId }) => !this.people.some(({ vo }) => vo!.refId === refId)));
    if (!event) return;
    const [least = 1, most = 1] = event.count.split('_').map(Number);
    const shoppers = pickShoppers(event, MathUtil.randomInt(least, most));
    const start = this.groups++ < FIRST_GROUPS ? ENTRANCE : parsePoint(event.point);
    for (const [aside, shopper] of shoppers.entries()) {
      const actor = getRole(event.refId, (one) => one.setAlpha(alphaOf(one)), shopper);
      if (!actor) continue;
      actor.aside = aside;
      this.enter(actor.scale(PERSON_SCALE), start, HESITATION + ONE_AFTER_ANOTHER * (shoppers.length - 1 - aside));
    }
  }

  protected next(actor: ActorIndustry): BaseBehavior | null {
    const vo = actor.vo!;
    vo.data = vo.data === undefined ? 0 : Number(vo.data) + 1;
    return getBehavior(actor);
  }

  protected override begin(actor: ActorIndustry, behavior: BaseBehavior): void {
    super.begin(actor, behavior);
    this.scene.behaviorHandle(actor);
    if (behavior.type === EBehaviorType.CheckOut) this.onPay();
  }

  protected override leave(actor: ActorIndustry): void {
    freeSeat(this.scene._posDict, actor);
    super.leave(actor);
  }
}
