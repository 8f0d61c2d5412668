import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { tween, tweenFrom } from '#engine/Tween';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { parseIds } from '#features/wardrobe/dress/DressRules';
import { Second } from '#framework/constants';
import { PathUtil } from '#framework/util/PathUtil';
import type { PlotItemUI } from '#ui/plot/PlotItem';
import { animateNode, parseMove } from '../moves';
import type { PlotCache } from '../PlotCache';
import { PlotUtil } from '../PlotUtil';
import type { DialogueRow } from '../tables';

const MOVE_MS = 500;

/** Ids of the clothes that the heroine wears in a line. */
export function heroineClothes({ clothId, iconFace }: DialogueRow): number[] {
  return [...(clothId.trim() ? parseIds(clothId) : DressProxy.re.storyClothes), ...parseIds(iconFace)];
}

/** Figure that is shown with a line: a painted character, the heroine or a soulmate. */
export class PlotFigure {
  private readonly layer: Node | null;
  private readonly who: string;

  constructor(
    private readonly ui: PlotItemUI,
    private readonly row: DialogueRow,
    private readonly cache: PlotCache,
  ) {
    const { iconType, icon } = row;
    this.layer = [null, ui.spNpc, ui.spFemaleModel, ui.spMaleModel][iconType] ?? null;
    // Ignore the mood, which follows the "-": the same person in another mood isn't a new figure.
    this.who = this.layer ? `${iconType} ${icon.split('-')[0]}` : '';
  }

  show(): void {
    const { ui, row, layer } = this;
    for (const one of [ui.spNpc, ui.spFemaleModel, ui.spMaleModel]) one.visible = one === layer;
    if (layer === ui.spNpc && row.icon) ui.imgTalentBig.skin = PathUtil.getPaintingLargeBase(row.icon);
    if (layer === ui.spFemaleModel) this.showHeroine();
    if (layer === ui.spMaleModel) this.showSoulmate();
  }

  /** Shows the heroine. Reuses the model of earlier lines, and changes the model's clothes only if necessary. */
  private showHeroine(): void {
    const { ui, row, cache } = this;
    if (cache.femaleModel) ui.boxFemaleModel.addChild(cache.femaleModel);
    DressHelper.putModelCallback(ui.boxFemaleModel, (model) => {
      const clothes = heroineClothes(row);
      if (model === cache.femaleModel && clothes.join() === cache.customList.join()) return;
      cache.femaleModel = model;
      cache.customList = clothes;
      DressHelper.setModelClothes(model, clothes);
    });
  }

  private showSoulmate(): void {
    const { ui, row, cache } = this;
    const id = PlotUtil.getMaleClothesId(row);
    if (id <= 0) return;
    if (cache.maleModel && cache.maleModelId === id) {
      ui.boxMaleModel.addChild(cache.maleModel);
      this.act();
      return;
    }
    cache.disposeMaleModel();
    cache.maleModelId = id;
    DressHelper.putMaleModel(id, ui.boxMaleModel, (model) => {
      // Discard this model if a later line has requested another soulmate, or has already loaded the same one.
      if (cache.maleModelId !== id || cache.maleModel) {
        model.destroy();
        return;
      }
      cache.maleModel = model;
      this.act();
    });
  }

  private act(): void {
    const { row, cache } = this;
    if (!cache.maleModel || row.iconFace === cache.maleModelFace) return;
    cache.maleModelFace = row.iconFace;
    DressHelper.changeModelAni(cache.maleModel, row.iconFace || undefined);
  }

  /** Starts the figure's entrance, or keeps its position from the previous line. Doesn't wait for the animation. */
  enter(): void {
    const { layer, row, cache, who } = this;
    if (row.iconInMove || who !== cache.who) cache.stance = { x: 0, y: 0, zoom: 1 };
    cache.who = who;
    if (!layer) return;
    const { stance } = cache;
    layer.pos(layer.x + stance.x, layer.y + stance.y).scale(stance.zoom);
    for (const effect of row.iconInMove.split('#').filter(Boolean)) this.move(layer, effect);
  }

  private move(layer: Node, effect: string): void {
    const [kind, a, b] = parseMove(effect);
    const { stance } = this.cache;
    const way = layer.width * Math.max(stance.zoom, 1);
    const quadOut = { ease: ease.quadOut };
    if (kind === 1 || kind === 2) {
      stance.zoom = a / 100;
      tween(layer, { scaleX: stance.zoom, scaleY: stance.zoom }, b * Second, quadOut);
    } else if (kind === 3) {
      Object.assign(stance, { x: stance.x + a, y: stance.y + b });
      tween(layer, { x: layer.x + a, y: layer.y + b }, MOVE_MS, quadOut);
    } else if (kind === 4 || kind === 5) {
      tweenFrom(layer, { x: layer.x + (kind === 4 ? -way : way) }, MOVE_MS, quadOut);
    } else if (kind === 6) {
      tweenFrom(layer, { alpha: 0 }, MOVE_MS);
    }
  }

  /** Moves the figure out to the side given by `iconOutMove`, or hides it at once. */
  async exit(): Promise<void> {
    const { layer, row } = this;
    const side = { 1: 1, 2: -1 }[row.iconOutMove];
    if (layer && side) {
      const x = layer.x + side * layer.width * Math.max(layer.scaleX, 1);
      await animateNode(layer, { x }, MOVE_MS, ease.quadIn);
    }
    this.ui.spModel.visible = false;
  }
}
