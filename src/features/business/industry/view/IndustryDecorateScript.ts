import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import {
  checkBuildDecorateSlot,
  checkBuildDecorateSlotType,
  FURNITURE_KINDS,
  isFurnitureSlotOpen,
} from '#features/business/building/chances';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { type BuildingFurnitureSlotRef, IndustryRefMgr } from '#features/business/building/IndustryRefs';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SMediator } from '#framework/view/SMediator';
import type { CommonTagBtn } from '#kit/tab/CommonTagBtn';
import { CmdCode } from '#protocol/codes';
import type { IndustryDecorate } from './IndustryDecorate';

const TABS_IN_SIGHT = 4;
const ARROW_MS = 300;
const BADGE_MS = 500;

/** Controls the furniture panel, where the player selects a slot, a kind of furniture and a piece. */
export class IndustryDecorateScript extends SMediator {
  static override readonly NAME: string = 'IndustryDecorateScript';

  private slots: readonly BuildingFurnitureSlotRef[] = [];
  /** Selected furniture slot; null until an unlocked slot has been selected. */
  private slot: BuildingFurnitureSlotRef | null = null;
  private kind = 1;
  /** Id of the furniture that the player is previewing, by slot. */
  private readonly trials = new Map<number, number>();

  protected override listens(): EventHandlers {
    const { BuildingFurnitureSet, BuildingFurnitureSlotUnlockBc, BuildingFurnitureUnlock, ItemBc } = CmdCode;
    return {
      ...onAny([BuildingFurnitureSet, BuildingFurnitureSlotUnlockBc, BuildingFurnitureUnlock, ItemBc], this.refresh),
      [NotifyName.IndustryFurniturePreview]: this.remember,
    };
  }

  private get panel(): IndustryDecorate {
    return this.owner as IndustryDecorate;
  }

  override onRegister(): void {
    const { listTab, listType, list, imgLeft, imgRight } = this.panel;
    listTab.renderHandler = (tab: CommonTagBtn, index: number) => {
      const slot = this.slots[index]!;
      tab.gray = !isFurnitureSlotOpen(slot);
      tab.setData(slot.furnitureName, slot === this.slot, checkBuildDecorateSlot(slot.refId));
    };
    listTab.tapHandler = (_item, _cell, index) => this.chooseSlot(this.slots[index]!, true);
    listTab.scrollBar.on('change', this, () => clock.once(BADGE_MS, this, this.showArrowBadges));
    listType.renderHandler = (tab: CommonTagBtn, index: number) => {
      const kind = this.kinds[index]!;
      tab.setData(Language.IndustryTypeTabName[kind]!, kind === this.kind, this.isForSale(kind));
    };
    listType.tapHandler = (_item, _cell, index) => this.chooseKind(this.kinds[index]!);
    list.selectEnable = true;
    imgLeft.on('click', this, () => listTab.tweenTo(listTab.startIndex - TABS_IN_SIGHT, ARROW_MS));
    imgRight.on('click', this, () => listTab.tweenTo(listTab.startIndex + TABS_IN_SIGHT, ARROW_MS));
  }

  /** Selects the slot in `dataSource`. For slot 0, selects the first slot with furniture that the player can buy. */
  flush(): void {
    const [building, wanted] = this.panel.dataSource;
    this.slots = IndustryRefMgr.it.getSlotRefs(building);
    const first = wanted
      ? this.slots.find(({ refId }) => refId === wanted)
      : (this.slots.find(({ refId }) => checkBuildDecorateSlot(refId)) ?? this.slots[0]);
    this.panel.listTab.array = this.slots.map(({ furnitureName }) => furnitureName);
    if (!first) return;
    this.chooseSlot(first, wanted === 0);
    this.panel.listTab.scrollTo(this.slots.indexOf(first) - 1);
    this.showArrowBadges();
  }

  override onRemove(): void {
    clock.clearAll(this);
    this.sendNotification(NotifyName.IndustryDecorateClose);
  }

  private isForSale(kind: number): boolean {
    return this.slot !== null && checkBuildDecorateSlotType(this.slot.refId, kind);
  }

  private get kinds(): readonly number[] {
    const { slot } = this;
    return slot
      ? FURNITURE_KINDS.filter((kind) => IndustryRefMgr.it.getFurnitureRefs(slot.refId, kind).length > 0)
      : [];
  }

  /** Selects a furniture slot. If `shows` is true, the slot is also highlighted in the room. */
  private chooseSlot(slot: BuildingFurnitureSlotRef, shows: boolean): void {
    if (!isFurnitureSlotOpen(slot)) {
      gameHooks.showTips(Language.m16);
      return;
    }
    this.slot = slot;
    this.panel.listTab.selectedIndex = this.slots.indexOf(slot);
    const standing = IndustryProxy.re.getSlotFurnitureId(slot.refId);
    const kind = IndustryRefMgr.it.getFurnitureRef(standing)?.type ?? this.kind;
    this.panel.listType.array = this.kinds.map((kind) => Language.IndustryTypeTabName[kind]!);
    this.chooseKind(this.kinds.includes(kind) ? kind : this.kinds[0]!, standing);
    if (shows) this.sendNotification(NotifyName.IndustrySelectedTab, slot.refId);
  }

  private chooseKind(kind: number, standing = 0): void {
    const { list, listType } = this.panel;
    const { refId } = this.slot!;
    const pieces = IndustryRefMgr.it.getFurnitureRefs(refId, kind);
    this.kind = kind;
    listType.selectedIndex = this.kinds.indexOf(kind);
    list.array = pieces;
    list.selectedIndex = pieces.findIndex((piece) => piece.refId === this.trials.get(refId));
    list.scrollTo(Math.max(0, pieces.findIndex((piece) => piece.refId === standing) - 2));
  }

  /** Updates prices and badges without changing the selection. */
  private refresh(): void {
    const { listTab, listType, list } = this.panel;
    for (const each of [listTab, listType, list]) each.refresh();
    this.showArrowBadges();
  }

  private remember(piece: number): void {
    if (this.slot) this.trials.set(this.slot.refId, piece);
  }

  /** Shows a badge on each arrow that scrolls to slots for which the player can buy furniture. */
  private showArrowBadges(): void {
    const { listTab, imgLeft, imgRight } = this.panel;
    const start = listTab.startIndex;
    const calls = (slots: readonly BuildingFurnitureSlotRef[]): boolean =>
      slots.some(({ refId }) => checkBuildDecorateSlot(refId));
    RPMgr.setIcon(calls(this.slots.slice(0, start)), imgLeft);
    RPMgr.setIcon(calls(this.slots.slice(start + TABS_IN_SIGHT)), imgRight);
  }
}
