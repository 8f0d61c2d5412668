import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { ease } from '#engine/ease';
import { loader } from '#engine/load/Loader';
import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { SkeletonFile } from '#engine/skeleton/SkeletonFile';
import { clearTweens, tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { SpineManager } from '#kit/figure/SpineManager';
import { slotNames } from '#kit/figure/slotNames';
import { DressModelBox } from './DressModelBox';
import { ClothingRefMgr, ClothingSuitRefMgr, ClothingTypeRefMgr } from './DressRefs';
import { DressUtil } from './DressUtil';

export enum DressModelType {
  Female,
  Male,
}

type Done<M = DressModelBox> = ((model: M) => void) | null;
type Focus = readonly [x: number, y: number, scale: number];

const FEMALE = 'dress/newModelFemale/sk.txt';
const partOf = (piece: number): string => `dress/newClothes/${piece}/sk.txt`;

const SIZES = { [DressModelType.Female]: [600, 900], [DressModelType.Male]: [600, 960] } as const;
const FADE_MS = 100;
const FOCUS_MS = 500;

/** Default zooms for parts of the body: the point to center, as fractions of the model's size, and the scale. */
const HEAD: Focus = [0.5, 0.16, 2.2];
const BODY: Focus = [0.5, 0.5, 1.2];
const FEET: Focus = [0.5, 0.86, 1.9];
/**
 * Zoom that shows the whole model above the dressing room's list of clothes. `ABOVE_TRAY` is the center of that space,
 * as a fraction of the box height.
 */
const SMALL: Focus = [0.5, 0.5, 0.66];
const ABOVE_TRAY = 0.34;
const slotFocusConfig: Readonly<Record<number, Focus>> = {
  1: HEAD,
  2: HEAD,
  3: BODY,
  4: [0.5, 0.38, 1.6],
  5: [0.5, 0.62, 1.5],
  6: BODY,
  7: FEET,
  8: FEET,
  9: HEAD,
  10: [0.5, 0.27, 2.2],
  11: BODY,
  12: FEET,
};

/** Shows models in clothes. If the clothes change during loading, only the latest appear, but all callbacks run. */
export class DressHelper {
  /** Side that the drawing of a male model faces: 1 = left (gets mirrored), -1 = right. Set by the soulmate feature. */
  static faceDirection: (maleId: number) => number = () => -1;

  /** Preloads the female model and keeps it in memory. */
  static init(): void {
    SpineManager.doNotRelease(FEMALE);
    SkeletonFile.load(FEMALE, () => {});
  }

  static getModelWidth(type: DressModelType): number {
    return SIZES[type][0];
  }

  static getModelHeight(type: DressModelType): number {
    return SIZES[type][1];
  }

  // Methods that show a female model in a box. They reuse the model in the box, or create one.

  static putModelCallback(box: Node, handler: (model: DressModelBox) => void): void {
    const old = box.children.find((child): child is DressModelBox => child instanceof DressModelBox);
    handler(old ?? DressHelper.makeModel(box));
  }

  static putModelWithClothes(box: Node, clothes: readonly number[], done: Done = null, hide = false): void {
    DressHelper.putModelCallback(box, (model) => DressHelper.setModelClothes(model, clothes, done, hide));
  }

  static putModelWithSuit(box: Node, suit: number, done: Done = null, hide = false): void {
    const clothes = ClothingSuitRefMgr.it.getClothingSuitRefById(suit)?.clothingRefIds ?? [];
    DressHelper.putModelWithClothes(box, clothes, done, hide);
  }

  /** Shows a model in these clothes, and the background that belongs to the clothes. */
  static showDressed(view: BaseMediator, box: Node, clothes: readonly number[], done: Done = null): void {
    DressHelper.putModelWithClothes(box, clothes, done);
    view.setFemaleBg(clothes);
  }

  private static makeModel(box: Node): DressModelBox {
    const model = box.addChild(new DressModelBox());
    model.size(...SIZES[DressModelType.Female]);
    model.alpha = 0;
    void model.loadAni(FEMALE, true);
    DressHelper.setModelMiddle(model, DressModelType.Female);
    return model;
  }

  /** Scales the model to the height of its box and centers it horizontally. */
  static setModelMiddle(model: Node, type: DressModelType): void {
    const [width, height] = SIZES[type];
    const box = model.parent!;
    const scale = box.height / height;
    model.scale(scale).pos((box.width - width * scale) / 2, 0);
  }

  // Dressing and zooming a model

  /**
   * Replaces all clothes of the model. Of two pieces with the same sub type, the model wears the later one. `hide`
   * leaves out the sub types that need much space, such as handheld items.
   */
  static setModelClothes(
    model: DressModelBox | null,
    clothes: readonly number[],
    done: Done = null,
    hide = false,
  ): void {
    if (!model) return;
    const hidden = hide ? ClothingTypeRefMgr.it.getClothesHideType() : [];
    const outfit = new Map<number, number>();
    for (const piece of clothes) {
      const type = ClothingRefMgr.it.rowOf(piece)?.typeRefId ?? 0;
      if (slotNames[type] && !hidden.includes(type)) outfit.set(type, piece);
    }
    model.clothes = outfit;
    DressHelper.wear(model, done);
  }

  private static wear(model: DressModelBox, done: Done = null): void {
    model.skeleton.wear([...model.clothes.values()].map(partOf), () => {
      tween(model, { alpha: 1 }, FADE_MS, { done: () => done?.(model) });
    });
  }

  static loadClothesList(clothes: readonly number[], handler: () => void): void {
    loader.load(clothes.map(partOf), { type: 'skeleton' }, handler);
  }

  /** Zooms in on the part of the body where the model wears the piece. */
  static focusOn(model: DressModelBox | null, piece: number): void {
    const row = ClothingRefMgr.it.rowOf(piece);
    if (!model || !row) return;
    const own = row.focusConfig.split('_').map(Number);
    const focus = own.length === 3 ? (own as unknown as Focus) : slotFocusConfig[row.typeRefId];
    if (focus) zoomTo(model, focus);
  }

  /**
   * Zooms in on the clothes of a sub type while the clothes tray covers the lower part of the box. Shows the whole
   * model for clothes that cover most of the body.
   */
  static focusAboveTray(model: DressModelBox | null, type: number): void {
    const focus = slotFocusConfig[type] ?? BODY;
    if (model) zoomTo(model, focus === BODY ? SMALL : focus, ABOVE_TRAY);
  }

  static zoomIn(model: DressModelBox | null): void {
    if (model) zoomTo(model, [0.5, 0.5, 1.2]);
  }

  /** Restores the model's original size and position. */
  static zoomOut(model: DressModelBox | null): void {
    if (model) zoomTo(model, [0.5, 0.5, 1]);
  }

  // Male models. `getMaleTemplet` loads a model, `putMaleModel` also shows the model in a box.

  static getMaleTemplet(maleId: number, handler: (model: Skeleton) => void): void {
    const model = new Skeleton();
    model.load(`dress/modelMale/${maleId}/${maleId}.sk`, () => handler(model), false);
  }

  static putMaleModel(maleId: number, box: Node, done: Done<Skeleton> = null): void {
    for (const child of [...box.children]) child.destroy();
    clearTweens(box);
    DressHelper.getMaleTemplet(maleId, (model) => {
      if (box.destroyed) {
        model.destroy();
        return;
      }
      DressHelper.changeModelAni(model);
      box.addChild(model);
      const scale = box.height / DressHelper.getModelHeight(DressModelType.Male);
      model.pos(box.width / 2, box.height).scale(-scale * DressHelper.faceDirection(maleId), scale);
      done?.(model);
    });
  }

  /** Plays the animation of a facial expression, or the default animation if the model lacks the expression. */
  static changeModelAni(model: Skeleton, expression?: string): void {
    model.play(expression && model.animationNames.includes(expression) ? expression : 0, true);
  }

  // Icons of clothes and suits. To show clothes on a figure, use `putModelWithClothes`.

  static putClothes(piece: number, box: Node): void {
    fillWithPicture(box, PathUtil.getItem(ItemRefMgr.it.getItemRef(piece)?.icon || piece));
  }

  static putSuit(suit: number, box: Node): void {
    DressHelper.putClothes(DressUtil.suitItem(suit), box);
  }
}

/** Fills the box with a picture. Reuses the image that is already in the box, since list cells are recycled. */
function fillWithPicture(box: Node, skin: string): void {
  const old = box.children.find((child): child is Image => child instanceof Image);
  const picture = old ?? box.addChild(new Image());
  picture.size(box.width, box.height);
  picture.skin = skin;
}

/**
 * Zooms the model, and moves its point (x, y) to the center of the box or, with `middle`, to another height. `x`, `y`
 * and `middle` are fractions of the size. `zoom` is relative to the model's original size.
 */
function zoomTo(model: DressModelBox, [x, y, zoom]: Focus, middle = 0.5): void {
  const box = model.parent;
  if (!box) return;
  model.baseScale ??= Math.min(model.scaleX, model.scaleY);
  const scale = model.baseScale * zoom;
  const to = { x: box.width / 2 - x * model.width * scale, y: box.height * middle - y * model.height * scale };
  clearTweens(model);
  tween(model, { ...to, scaleX: scale, scaleY: scale, alpha: 1 }, FOCUS_MS, { ease: ease.quartOut });
}
