import { clock } from '#engine/Clock';
import type { XY } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import {
  type BuildingDecorateRef,
  type BuildingFurnitureSlotRef,
  IndustryRefMgr,
} from '#features/business/building/IndustryRefs';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TwinkleGlowFilterScript } from '#kit/effect/TwinkleGlowFilterScript';
import type { IndustryScene } from './createRoomClass';
import { parseUnlockLevel } from './IndustryRules';

/** Shop whose furniture is shown: the player's own, or that of another player. */
export interface FurnishedShop {
  readonly level: number;
  getSlotFurnitureId(slot: number): number;
}

/** Shows furniture and decoration in the room of a shop. */
export class FurnitureDisplay {
  readonly slots: readonly BuildingFurnitureSlotRef[];
  /** Id of the displayed furniture, by slot. */
  private readonly shown = new Map<number, number>();

  constructor(
    private readonly scene: IndustryScene,
    private readonly shop: FurnishedShop,
  ) {
    this.slots = IndustryRefMgr.it.getSlotRefs(scene.dataSource);
    // A tap on a locked slot shows the shop level that unlocks the slot.
    for (const { refId, condition } of this.slots) {
      scene.getChildByName(`${refId}_1`)?.on('click', this, () => {
        const opens = parseUnlockLevel(condition);
        if (shop.level < opens) gameHooks.showTips(StringUtil.format(Language.m28, opens));
      });
    }
  }

  /** Shows the placed furniture, and covers areas that are still locked. */
  update(): void {
    this.shown.clear();
    for (const slot of this.slots) this.put(this.shop.getSlotFurnitureId(slot.refId), slot);
    this.decorate((slot) => this.shop.getSlotFurnitureId(slot));
    const { dataSource: building } = this.scene;
    for (const area of new Set(this.slots.map((slot) => slot.area))) {
      const mask = this.scene.getChildByName(`area_${building}_${area}`);
      if (mask) mask.visible = this.shop.level < parseUnlockLevel(IndustryRefMgr.it.getAreaCondition(building, area));
    }
  }

  /** Previews a piece of furniture in the room before the player buys it. */
  preview(piece: number): void {
    const slot = IndustryRefMgr.it.getSlotRef(IndustryRefMgr.it.getFurnitureRef(piece)?.slotId ?? 0);
    if (slot?.buildingRefId !== this.scene.dataSource) return;
    this.put(piece, slot);
    this.decorate((id) => this.shown.get(id));
  }

  /**
   * Switches the furniture in a slot between its normal picture and the picture for "in use". Without such a picture,
   * nothing changes.
   */
  use(slot: number, inUse: boolean): void {
    const row = IndustryRefMgr.it.getFurnitureRef(this.shown.get(slot) ?? 0);
    if (row) dress(this.imagesOf(slot), (inUse && row.resUrl1) || row.resUrl);
  }

  /** Highlights a slot and returns its position. */
  pointAt(slot: number): XY | undefined {
    const images = this.imagesOf(slot);
    for (const image of images) image.addScript(TwinkleGlowFilterScript).flush();
    return images[0];
  }

  private imagesOf(name: number): Image[] {
    const images: Image[] = [];
    for (let number = 1; ; number++) {
      const image = this.scene.getChildByName(`${name}_${number}`);
      if (!(image instanceof Image)) return images;
      images.push(image);
    }
  }

  private put(piece: number, { refId, icon }: BuildingFurnitureSlotRef): void {
    const row = IndustryRefMgr.it.getFurnitureRef(piece);
    if (row) this.shown.set(refId, piece);
    dress(this.imagesOf(refId), row ? row.resUrl : icon);
  }

  /** Shows the decoration that matches the furniture. Clears decoration images if nothing matches. */
  private decorate(pieceIn: (slot: number) => number | undefined): void {
    for (const group of IndustryRefMgr.it.getDecorateRefs(this.scene.dataSource)) {
      const { refId, slotId } = group[0]!;
      const piece = pieceIn(slotId);
      const row = piece ? group.find((one) => fits(one, piece)) : undefined;
      const images = this.imagesOf(refId).slice(0, row?.quantity);
      dress(images, images.map(() => row?.resUrl ?? '').join());
    }
  }
}

const fits = ({ condition }: BuildingDecorateRef, piece: number): boolean =>
  !condition || condition.split(',').includes(String(piece));

/** Shows the pictures `names` (joined by ",") in the images, one image per rendered frame. Clears the other images. */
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
