import type { Node } from '#engine/Node';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { type BuildingCustomerEventRef, IndustryRefMgr } from '#features/business/building/IndustryRefs';
import { LuckyCatProxy } from '#features/business/luckyCat/LuckyCatProxy';
import { WidgetLuckyBell } from '#features/business/luckyCat/view/WidgetLuckyBell';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { SMediator } from '#framework/view/SMediator';
import { type Actor, EActorType } from '#kit/map/actor/Actor';
import { ActorFactory } from '#kit/map/actor/ActorFactory';
import { DialogueBehavior } from '#kit/map/actor/behaviors';
import { CmdCode } from '#protocol/codes';
import { pickDialogueLine } from '../ActorIndustry';
import { Customers } from '../Customers';
import type { IndustryScene } from '../createRoomClass';
import { type FurnishedShop, FurnitureDisplay } from '../FurnitureDisplay';
import { IndustryEvent } from '../IndustryEvent';
import { filterCustomerEvents, parseUnlockLevel } from '../IndustryRules';
import { startPassersBy } from '../passersBy';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Position in the room that the view scrolls to. */
    [NotifyName.IndustryScenePoint]: readonly [x: number, y: number];
    /** Id of the slot that the player has selected in the furniture panel. */
    [NotifyName.IndustrySelectedTab]: number;
    /** Id of the furniture that the player previews before buying it. */
    [NotifyName.IndustryFurniturePreview]: number;
    [NotifyName.IndustryDecorateClose]: undefined;
  }
}

const LEAD_SIZE = 1;
/** `sort` of the furniture slot for the counter, and `BuildingShopperRef` id of the character behind the counter. */
const COUNTER = 3;
const CASHIER = 1;

/** Fills the room of a shop with furniture, staff and customers. */
export class IndustrySceneScript extends SMediator implements FurnishedShop {
  static override readonly NAME: string = 'IndustrySceneScript';

  private furniture!: FurnitureDisplay;
  private customers!: Customers;
  private lead: Actor | null = null;

  protected override listens(): EventHandlers {
    const { BuildingLevelUp, BuildingFurnitureSet, BuildingFurnitureSlotUnlockBc } = CmdCode;
    return {
      ...onAny([BuildingLevelUp, BuildingFurnitureSet, BuildingFurnitureSlotUnlockBc], this.refresh),
      [NotifyName.IndustryDecorateClose]: this.refresh,
      [NotifyName.IndustryFurniturePreview]: (piece) => this.furniture.preview(piece),
      [NotifyName.IndustrySelectedTab]: this.pointAt,
      [NotifyName.SwitchFurnitureSkin]: ([slot, inUse]) => this.furniture.use(slot, inUse),
      ...onAny([CmdCode.BuildingFlowerSendBc, NotifyName.IndustryFlowerEnd], this.showFlowers),
      ...onAny([CmdCode.BuildingCatActiveBc, CmdCode.ProductInfo], this.showCat),
      ...onAny([CmdCode.BuildingBellReward, CmdCode.BuildingBellCreateBc], this.showBells),
    };
  }

  get scene(): IndustryScene {
    return this.owner as IndustryScene;
  }

  // The next members read the player's own shop. `IndustryViewOthersScript` reads another player's shop instead.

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

  override onRegister(): void {
    this.furniture = new FurnitureDisplay(this.scene, this);
    this.customers = this.scene.addScript(Customers);
    this.customers.onPay = () => this.thank();
  }

  /** Fills the room with furniture, flowers, the lucky cat and people. */
  flush(): void {
    this.scene.update();
    this.refresh();
    this.showFlowers();
    this.showCat();
    this.showBells();
    startPassersBy(this.scene.bg);
  }

  private refresh(): void {
    this.furniture.update();
    this.invite();
    this.placeLead();
  }

  private pointAt(slot: number): void {
    const place = this.furniture.pointAt(slot);
    if (place) this.sendNotification(NotifyName.IndustryScenePoint, [place.x, place.y]);
  }

  protected showFlowers(): void {
    this.scene.flowerBox.show(this.getEffectNum());
  }
  private showCat(): void {
    this.scene.luckyCat.show(this.industryRefId, this.isBuyLuckyCat, this.myself);
  }
  private showBells(): void {
    this.scene.boxClick.addScript(WidgetLuckyBell).show(this.industryRefId, this.getBellPos());
  }

  /** Lets only those customers and staff appear whose area is unlocked and whose furniture is placed. */
  private invite(): void {
    const { industryRefId: building, level } = this;
    const events = filterCustomerEvents(IndustryRefMgr.it.getCustomerEventRefs(building), {
      isOpen: (area) => parseUnlockLevel(IndustryRefMgr.it.getAreaCondition(building, area)) <= level,
      isFurnished: (slot) => this.getSlotFurnitureId(slot) > 0,
    });
    const isStaff = ({ eventType }: BuildingCustomerEventRef): boolean => eventType === IndustryEvent.Staff;
    this.customers.events = events.filter((event) => !isStaff(event));
    this.scene.updateStaff(events.filter(isStaff));
  }

  /** Image of the counter in the room. Also exists while the player hasn't placed a counter yet. */
  get counter(): Node | null {
    return this.scene.getChildByName(`${this.counterSlot}_1`);
  }
  private get counterSlot(): number {
    return this.furniture.slots.find(({ sort }) => sort === COUNTER)?.refId ?? 0;
  }

  /** Places the player's character behind the counter. */
  private placeLead(): void {
    const { counter } = this;
    this.lead?.destroy();
    this.lead = null;
    if (!counter || !this.getSlotFurnitureId(this.counterSlot)) return;
    this.lead = ActorFactory.createActor({ type: EActorType.Lead, refId: 0, mediatorName: 'IndustryMain' });
    if (!this.lead) return;
    this.scene.addChildAt(this.lead.scale(LEAD_SIZE), this.scene.getChildIndex(counter));
    this.lead.pos(counter.x + counter.width * 0.32, counter.y + counter.height * 0.56);
  }

  private thank(): void {
    const line = pickDialogueLine(IndustryRefMgr.it.getShopperRef(CASHIER), IndustryEvent.Buy);
    this.lead?.behaviorMgr.add(new DialogueBehavior(line));
  }
}
