import { clock } from '#engine/Clock';
import type { Node, XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { type Listens, on } from '#framework/facade/Bodies';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { oneOf } from '#framework/util/oneOf';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { SMediator } from '#framework/view/SMediator';
import { TwinkleGlowFilterScript } from '#kit/effect/TwinkleGlowFilterScript';
import { type Actor, ActorDirection, EActorState, EActorType } from '#kit/map/actor/Actor';
import { ActorFactory } from '#kit/map/actor/ActorFactory';
import { DialogueBehavior, EBehaviorType } from '#kit/map/actor/behaviors';
import { MapFacade } from '#kit/map/MapFacade';
import { CmdCode } from '#protocol/codes';
import { BuildingProxy } from '../../building/BuildingProxy';
import { BuildingRefMgr } from '../../building/BuildingRefs';
import { IndustryProxy } from '../../building/IndustryProxy';
import {
  type BuildingCustomerEventRef,
  type BuildingDecorateRef,
  type BuildingFurnitureSlotRef,
  IndustryRefMgr,
} from '../../building/IndustryRefs';
import { LuckyCatProxy } from '../../luckyCat/LuckyCatProxy';
import { WidgetLuckyBell } from '../../luckyCat/view/WidgetLuckyBell';
import { type ActorIndustry, lineOf } from '../ActorIndustry';
import { alphaOf, getBehavior, getRole, pointOf } from '../behaviour';
import { IndustryEvent } from '../IndustryEvent';
import { eventsOf, levelOf, shoppersOf } from '../IndustryRules';
import type { IndustryScene } from '../interior';

declare module '#framework/facade/Bodies' {
  interface Bodies {
    /** A place of the scene that the player should see. */
    [NotifyName.IndustryScenePoint]: readonly [x: number, y: number];
    /** A slot that she chose. */
    [NotifyName.IndustrySelectedTab]: number;
    /** A piece that she looks at before she buys it. */
    [NotifyName.IndustryFurniturePreview]: number;
    [NotifyName.IndustryDecorateClose]: undefined;
  }
}

const SIZE = 0.6;
const LEAD_SIZE = 0.8;
/** The slot where she herself stands. */
const COUNTER = 3;
/** The first customers come in here. */
const ENTRANCE = { x: 2136, y: 244 };
const FIRST_GROUPS = 3;
const FIRST_TIMES = [1500, 3000, 4500] as const;
const EVERY = 5000;
const HESITATION = 1000;
const ONE_AFTER_ANOTHER = 300;
const LANES = [
  ['pos_top1', 'pos_top2'],
  ['pos_buttom1', 'pos_buttom2'],
  ['pos_left1', 'pos_left2'],
] as const;
const LANE_MS = 15_000;
const CASHIER = 1;

/** Brings the inside of a shop to life: its furniture, those who work there, and customers who come and go. */
export class IndustrySceneScript extends SMediator {
  static override readonly NAME: string = 'IndustrySceneScript';

  private readonly _slotPreviewData = new Map<number, number>();
  private readonly _rolesDict = new Map<number, ActorIndustry[]>();
  private _eventRefs: readonly BuildingCustomerEventRef[] = [];
  private _leadActor: Actor | null = null;
  private _count = 0;
  private isAwake = false;

  protected override listens(): Listens {
    const { BuildingLevelUp, BuildingFurnitureSet, BuildingFurnitureSlotUnlockBc } = CmdCode;
    return {
      ...on([BuildingLevelUp, BuildingFurnitureSet, BuildingFurnitureSlotUnlockBc], this.refresh),
      [NotifyName.IndustryDecorateClose]: this.refresh,
      [NotifyName.IndustryFurniturePreview]: this.preview,
      [NotifyName.IndustrySelectedTab]: this.pointAt,
      [NotifyName.SwitchFurnitureSkin]: ([slot, inUse]) => this._switchFurnitureSkin(slot, inUse),
      ...on([CmdCode.BuildingFlowerSendBc, NotifyName.IndustryFlowerEnd], this.showFlowers),
      [CmdCode.BuildingCatActiveBc]: this.showCat,
      ...on([CmdCode.BuildingBellReward, CmdCode.BuildingBellCreateBc], this.showBells),
      ...this.steps,
    };
  }

  protected get steps(): Listens {
    return { [NotifyName.BehaviorFinish]: (vo) => vo && this.addBehavior(vo.uniqueId) };
  }

  get scene(): IndustryScene {
    return this.owner as IndustryScene;
  }

  // What somebody else's shop answers for itself

  get industryRefId(): number {
    return this.scene.dataSource;
  }
  get level(): number {
    return BuildingProxy.re.getIndustryInfoVO(this.industryRefId)?.buildBaseInfoVO.level ?? 0;
  }
  getSlotFurnitureId(slot: number): number {
    return IndustryProxy.re.getSlotFurnitureId(slot);
  }
  get myself(): boolean {
    return true;
  }
  get isBuyLuckyCat(): boolean {
    return LuckyCatProxy.re.isBuyLuckyCat(this.industryRefId);
  }
  getBellPos(): readonly number[] {
    return LuckyCatProxy.re.getLuckyCatVO(this.industryRefId)?.posRefId ?? [];
  }
  getEffectNum(): number {
    return IndustryProxy.re.getFlowerInfoVO().getIndustryEffects(this.industryRefId).length;
  }

  private get slots(): readonly BuildingFurnitureSlotRef[] {
    return IndustryRefMgr.it.getSlotRefs(this.industryRefId);
  }

  override onRegister(): void {
    for (const slot of this.slots) this.addClickArea(slot);
    clock.frameLoop(5, this, () => this.scene.sortPeople());
  }

  /** Furnishes the room and lets people in. */
  flush(): void {
    this._count = 0;
    this.scene.update();
    this.refresh();
    this.showFlowers();
    this.showCat();
    this.showBells();
    for (const lane of LANES) this._addPedestrian(lane, 0);
    void this.wake();
  }

  private refresh(): void {
    this._slotPreviewData.clear();
    this.updateFurniture();
    this.setEventRefs();
    this._addLead();
  }

  /** Customers find their way once the floor is there. There is one floor at a time, so it is fetched back after a visit. */
  async wake(): Promise<void> {
    if (this.isAwake) return;
    this.isAwake = true;
    const map = BuildingRefMgr.it.getBuildingRefById(this.industryRefId)?.map;
    const came = map ? await MapFacade.it.createMap(map, false) : false;
    if (!came || !this.isAwake || this.owner.destroyed) return;
    const { mapRoot } = MapFacade.it;
    if (mapRoot) this.scene.container.addChild(mapRoot);
    this.addEvent();
    for (const time of FIRST_TIMES) clock.once(time, this, this.addEvent, [], false);
    clock.loop(EVERY, this, this.addEvent, [], false);
  }

  /** Nobody walks where nobody looks. */
  rest(): void {
    if (!this.isAwake) return;
    this.isAwake = false;
    clock.clear(this, this.addEvent);
    for (const actor of this.customers) actor.destroy();
    this._rolesDict.clear();
    this.scene.update();
    for (const slot of this.slots) this._switchFurnitureSkin(slot.refId, false);
    if (MapFacade.it.mapName === BuildingRefMgr.it.getBuildingRefById(this.industryRefId)?.map) MapFacade.it.destroy();
  }

  override onRemove(): void {
    this.rest();
    clock.clearAll(this);
    this._slotPreviewData.clear();
    this._eventRefs = [];
    this._leadActor?.destroy();
    this._leadActor = null;
  }

  get customers(): readonly ActorIndustry[] {
    return [...this._rolesDict.values()].flat();
  }

  // Furniture

  private imagesOf(name: number): Image[] {
    const images: Image[] = [];
    for (let number = 1; ; number++) {
      const image = this.scene.getChildByName(`${name}_${number}`);
      if (!(image instanceof Image)) return images;
      images.push(image);
    }
  }

  private updateFurniture(): void {
    for (const slot of this.slots) this.setFurnitureSkin(this.getSlotFurnitureId(slot.refId), slot);
    this.setDecorate(false);
    this.setAreaMask();
  }

  private setFurnitureSkin(furniture: number, { refId, icon }: BuildingFurnitureSlotRef): void {
    const row = IndustryRefMgr.it.getFurnitureRef(furniture);
    if (row) this._slotPreviewData.set(refId, furniture);
    dress(this.imagesOf(refId), row ? row.resUrl : icon);
  }

  private _switchFurnitureSkin(slot: number, inUse: boolean): void {
    const row = IndustryRefMgr.it.getFurnitureRef(this._slotPreviewData.get(slot) ?? 0);
    if (row) dress(this.imagesOf(slot), (inUse && row.resUrl1) || row.resUrl);
  }

  private preview(furniture: number): void {
    const slot = IndustryRefMgr.it.getSlotRef(IndustryRefMgr.it.getFurnitureRef(furniture)?.slotId ?? 0);
    if (slot?.buildingRefId !== this.industryRefId) return;
    this.setFurnitureSkin(furniture, slot);
    this.setDecorate(true);
  }

  /** Groups of which nothing fits the furniture show nothing. */
  private setDecorate(preview: boolean): void {
    for (const group of IndustryRefMgr.it.getDecorateRefs(this.industryRefId)) {
      const { refId, slotId } = group[0]!;
      const furniture = preview ? this._slotPreviewData.get(slotId) : this.getSlotFurnitureId(slotId);
      const row = furniture ? group.find((one) => fits(one, furniture)) : undefined;
      const images = this.imagesOf(refId).slice(0, row?.quantity);
      dress(images, images.map(() => row?.resUrl ?? '').join());
    }
  }

  private setAreaMask(): void {
    const { industryRefId: building, level } = this;
    for (const area of new Set(this.slots.map((slot) => slot.area))) {
      const mask = this.scene.getChildByName(`area_${building}_${area}`);
      if (mask) mask.visible = level < levelOf(IndustryRefMgr.it.getAreaCondition(building, area));
    }
  }

  /** Places say when they open. */
  private addClickArea({ refId, condition }: BuildingFurnitureSlotRef): void {
    const image = this.scene.getChildByName(`${refId}_1`);
    image?.on('click', this, () => {
      const opens = levelOf(condition);
      if (this.level < opens) gameHooks.showTips(StringUtil.format(Language.m28, opens));
    });
  }

  private pointAt(slot: number): void {
    const images = this.imagesOf(slot);
    if (!images[0]) return;
    this.sendNotification(NotifyName.IndustryScenePoint, [images[0].x, images[0].y]);
    for (const image of images) image.addScript(TwinkleGlowFilterScript).flush();
  }

  // Flowers of friends, and the cat

  protected showFlowers(): void {
    this.scene.flowerBox.show(this.getEffectNum());
  }
  private showCat(): void {
    this.scene.luckyCat.show(this.industryRefId, this.isBuyLuckyCat, this.myself);
  }
  private showBells(): void {
    this.scene.boxClick.addScript(WidgetLuckyBell).show(this.industryRefId, this.getBellPos());
  }

  // People

  private setEventRefs(): void {
    const { industryRefId: building, level } = this;
    const events = eventsOf(IndustryRefMgr.it.getCustomerEventRefs(building), {
      isOpen: (area) => levelOf(IndustryRefMgr.it.getAreaCondition(building, area)) <= level,
      isFurnished: (slot) => this.getSlotFurnitureId(slot) > 0,
    });
    const isStaff = ({ eventType }: BuildingCustomerEventRef): boolean => eventType === IndustryEvent.Staff;
    this._eventRefs = events.filter((event) => !isStaff(event));
    this.scene.updateStaff(events.filter(isStaff));
  }

  /** One more group, unless somebody is there for everything already. */
  private addEvent(): void {
    const event = oneOf(this._eventRefs.filter(({ refId }) => !this._rolesDict.has(refId)));
    if (!event) return;
    this.addRole(event);
    this._count++;
  }

  private addRole(event: BuildingCustomerEventRef): void {
    const [least = 1, most = 1] = event.count.split('_').map(Number);
    const shoppers = shoppersOf(event, MathUtil.randomInt(least, most));
    const start = this._count < FIRST_GROUPS ? ENTRANCE : pointOf(event.point);
    const group = shoppers.flatMap((shopper, place) => {
      const actor = getRole(event.refId, (one) => one.setAlpha(alphaOf(one)), shopper);
      if (!actor) return [];
      actor.aside = place;
      this.scene.addChild(actor.scale(SIZE)).pos(start.x, start.y);
      return [actor];
    });
    if (group.length === 0) return;
    this._rolesDict.set(event.refId, group);
    for (const [place, actor] of group.entries()) {
      const turn = ONE_AFTER_ANOTHER * (group.length - 1 - place);
      clock.once(HESITATION + turn, actor, () => this.addBehavior(actor.vo?.uniqueId));
    }
  }

  /** The next thing that a customer does; whoever is through with everything is gone. */
  private addBehavior(id: string | undefined): void {
    const actor = this.customers.find(({ vo }) => vo?.uniqueId === id);
    if (!actor?.vo) return;
    actor.vo.data = actor.vo.data === undefined ? 0 : Number(actor.vo.data) + 1;
    const behavior = getBehavior(actor);
    if (!behavior) {
      this.leave(actor);
      return;
    }
    actor.behaviorMgr.add(behavior);
    this.scene.behaviorHandle(actor);
    if (behavior.type === EBehaviorType.CheckOut) this._addLeadDialogue();
  }

  private leave(actor: ActorIndustry): void {
    const { refId } = actor.vo!;
    const others = this._rolesDict.get(refId)!.filter((one) => one !== actor);
    if (others.length > 0) this._rolesDict.set(refId, others);
    else this._rolesDict.delete(refId);
    actor.destroy();
  }

  /** She herself, behind the middle of her counter. */
  private _addLead(): void {
    this._leadActor?.destroy();
    this._leadActor = null;
    const slot = this.slots.find(({ sort }) => sort === COUNTER);
    const counter = this.scene.getChildByName(`${slot?.refId}_1`);
    if (!slot || !counter || !this.getSlotFurnitureId(slot.refId)) return;
    const lead = ActorFactory.createActor({ type: EActorType.Lead, refId: 0, mediatorName: 'IndustryMain' });
    if (!lead) return;
    this._leadActor = lead;
    this.scene.addChildAt(lead.scale(LEAD_SIZE), this.scene.getChildIndex(counter));
    lead.pos(counter.x + counter.width * 0.32, counter.y + counter.height * 0.56);
  }

  private _addLeadDialogue(): void {
    const line = lineOf(IndustryRefMgr.it.getShopperRef(CASHIER), IndustryEvent.Buy);
    this._leadActor?.behaviorMgr.add(new DialogueBehavior(line));
  }

  /** Somebody always passes by on each lane of the street. */
  private _addPedestrian(lane: (typeof LANES)[number], from: number): void {
    const event = IndustryRefMgr.it.getRandomEventRef();
    const { bg } = this.scene;
    const [start, goal]: ((Node & XY) | null)[] = [lane[from], lane[1 - from]].map((name) => bg.getChildByName(name!));
    if (!event || !start || !goal) return;
    const direction = goal.x > start.x ? ActorDirection.Right : ActorDirection.Left;
    const actor = getRole(event.refId, (one) => {
      one.changeState(EActorState.Walk);
      one.changeDirection(direction);
    });
    if (!actor) return;
    bg.addChild(actor.scale(SIZE)).pos(start.x, start.y);
    tween(actor, { x: goal.x, y: goal.y }, LANE_MS, {
      done: () => {
        actor.destroy();
        this._addPedestrian(lane, MathUtil.randomInt(0, 1));
      },
    });
  }
}

const fits = ({ condition }: BuildingDecorateRef, furniture: number): boolean =>
  !condition || condition.split(',').includes(String(furniture));

/** One picture after another, a frame each. Those without a name show nothing. */
function dress(images: readonly Image[], names: string): void {
  const list = names.split(',');
  for (const [place, image] of images.entries()) {
    const name = list[place];
    clock.frameOnce(place + 1, image, setSkin, [image, name ? PathUtil.getFurniture(name) : '']);
  }
}

function setSkin(image: Image, skin: string): void {
  image.skin = skin;
}
