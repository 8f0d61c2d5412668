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

/** Where to look for a piece of each sub type, unless it says so itself. */
const HEAD: Focus = [0.5, 0.16, 2.2];
const BODY: Focus = [0.5, 0.5, 1.2];
const FEET: Focus = [0.5, 0.86, 1.9];
/** All of her above an open tray, and where the middle is there. */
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

/** Dresses figures, wherever one stands. What was chosen last is worn, and each `done` is told once. */
export class DressHelper {
  /** Which way a man looks as he is drawn; who knows men says so. 1 turns him round. */
  static faceDirection: (maleId: number) => number = () => -1;

  /** Her figure is on its way, and stays. Nobody waits for it. */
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

  // A figure in a box: one, however often it is asked for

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

  /** A figure with the backdrop that belongs to her clothes. */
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

  /** As tall as her box, on whose lower edge she stands. */
  static setModelMiddle(model: Node, type: DressModelType): void {
    const [width, height] = SIZES[type];
    const box = model.parent!;
    const scale = box.height / height;
    model.scale(scale).pos((box.width - width * scale) / 2, 0);
  }

  // Her clothes

  /** Exactly these; of two for one place the later one. */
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

  /** Comes closer to where a piece is worn. */
  static focusOn(model: DressModelBox | null, piece: number): void {
    const row = ClothingRefMgr.it.rowOf(piece);
    if (!model || !row) return;
    const own = row.focusConfig.split('_').map(Number);
    const focus = own.length === 3 ? (own as unknown as Focus) : slotFocusConfig[row.typeRefId];
    if (focus) look(model, focus);
  }

  /** The same for a kind, while a tray covers the lower part of her box. What reaches far down is seen whole. */
  static focusAboveTray(model: DressModelBox | null, type: number): void {
    const focus = slotFocusConfig[type] ?? BODY;
    if (model) look(model, focus === BODY ? SMALL : focus, ABOVE_TRAY);
  }

  /** A closer look at all of her. */
  static zoomIn(model: DressModelBox | null): void {
    if (model) look(model, [0.5, 0.5, 1.2]);
  }

  /** Back to where she stood. */
  static zoomOut(model: DressModelBox | null): void {
    if (model) look(model, [0.5, 0.5, 1]);
  }

  // Men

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

  /** Without an expression, as he usually looks. */
  static changeModelAni(model: Skeleton, expression?: string): void {
    model.play(expression && model.animationNames.includes(expression) ? expression : 0, true);
  }

  // Pictures

  static putClothes(piece: number, box: Node): void {
    drawIn(box, PathUtil.getItem(ItemRefMgr.it.getItemRef(piece)?.icon || piece));
  }

  static putSuit(suit: number, box: Node): void {
    DressHelper.putClothes(DressUtil.suitItem(suit), box);
  }
}

/** One picture fills the box, also when cells are used again. */
function drawIn(box: Node, skin: string): void {
  const old = box.children.find((child): child is Image => child instanceof Image);
  const picture = old ?? box.addChild(new Image());
  picture.size(box.width, box.height);
  picture.skin = skin;
}

/** Brings a point of hers into the middle of her box. Looks don't add up: each counts from her first size. */
function look(model: DressModelBox, [x, y, zoom]: Focus, middle = 0.5): void {
  const box = model.parent;
  if (!box) return;
  model.baseScale ??= Math.min(model.scaleX, model.scaleY);
  const scale = model.baseScale * zoom;
  const to = { x: box.width / 2 - x * model.width * scale, y: box.height * middle - y * model.height * scale };
  clearTweens(model);
  tween(model, { ...to, scaleX: scale, scaleY: scale, alpha: 1 }, FOCUS_MS, { ease: ease.quartOut });
}
