import type { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { eITEM_TYPE } from '#framework/enums/items';
import { PathUtil } from '#framework/util/PathUtil';
import { PetEggItemUI } from '#ui/pet/item/PetEggItem';
import { PetRefMgr } from '../../PetRefs';

const WOBBLE_MS = 900;
const POP_MS = 360;
const LID = { x: 46, y: -92, rotation: 38 };
/** Number of the egg's picture, indexed by the rarity of its content (`eggRarity`). */
const EGG_PICTURES = [1, 1, 2, 3, 5];

/** Rarity of an egg's content: 0 for items, or the quality of the pet. */
export const eggRarity = ({ itemRefId, type }: ItemVO): number =>
  type === eITEM_TYPE.pet ? (PetRefMgr.it.getPetRefById(itemRefId)?.order ?? 1) : 0;

/** Egg in the result of the lottery. It wobbles, cracks, and shows the pet or item inside. */
export class PetEggItem extends PetEggItemUI {
  setData(item: ItemVO): void {
    const rank = EGG_PICTURES[Math.min(eggRarity(item), EGG_PICTURES.length - 1)];
    const isPet = item.type === eITEM_TYPE.pet;
    this.imgEgg.skin = `ui/pet/egg${rank}.png`;
    this.imgTop.skin = `ui/pet/eggTop${rank}.png`;
    this.imgBottom.skin = `ui/pet/eggBottom${rank}.png`;
    this.imgGlow.skin = `ui/pet/eggGlow${rank}.png`;
    this.imgInside.skin = isPet ? PathUtil.getPetPath(item.itemRefId) : item.getItemIcon();
    // Make the picture square for items: their icons are square, unlike pictures of pets.
    if (!isPet) this.imgInside.height = this.imgInside.width;
    this.lbName.text = isPet ? item.itemName : `${item.itemName}×${item.getBriefCount()}`;
    this.imgEgg.sway.anchorY = 1;
  }

  /**
   * Plays the hatching animation after `delay` milliseconds. Uses timers, so that the egg opens even if a picture is
   * missing.
   */
  play(delay: number): void {
    this.timer(delay, this.wobble);
    this.timer(delay + WOBBLE_MS, this.crack);
  }

  private wobble(): void {
    this.imgEgg.sway.from({ rotation: 14 }, WOBBLE_MS, ease.swingOut);
  }

  private crack(): void {
    if (!this.imgEgg.visible) return;
    const { imgGlow, imgInside, imgTop } = this;
    this.open();
    imgTop.visible = true;
    imgTop.sway.to(LID, POP_MS);
    tween(imgTop, { alpha: 0 }, POP_MS);
    imgGlow.sway.from({ scaleX: 0, scaleY: 0 }, POP_MS, ease.backOut);
    imgInside.sway.anchorY = 1;
    imgInside.sway.from({ scaleX: 0.5, scaleY: 0.3 }, POP_MS, ease.backOut);
  }

  /** Opens the egg at once, without animation. */
  open(): void {
    this.imgEgg.visible = false;
    for (const part of [this.imgGlow, this.imgInside, this.imgBottom, this.imgName]) part.visible = true;
  }
}
