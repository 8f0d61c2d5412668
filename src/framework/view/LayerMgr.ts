import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { singleton } from '../singleton';
import { ELayerType, Layer } from './Layer';
import { ScreenAdapter } from './ScreenAdapter';

const UPPER_HOME = 'ui/preLoad/scale9_yst_01.png';
const UPPER_PAGE = 'ui/preLoad/scale9_yst_02.png';
const LOWER = 'ui/preLoad/sp_lower.jpg';
const SIDE = 'ui/preLoad/sp_1.png';
const HOME_VIEWS = new Set(['MainCityView', 'GuildMainView']);

/** Display layers for views, tips, guides and overlays. `LayerManager` has further layers above them. */
export class LayerMgr {
  static get it(): LayerMgr {
    return singleton(this);
  }

  readonly container = new Node();
  private layers: Layer[] = [];
  private upper: Node | null = null;

  init(): void {
    if (this.layers.length > 0) return;
    const container = ScreenAdapter.adjust(this.container);
    container.name = 'layers';
    container.mouseEnabled = true;
    container.mouseThrough = true;
    container.clip = true;
    stage.addChild(container);
    container.pos((ScreenAdapter.renderW - container.displayWidth) / 2, 0);
    this.layers = [0, 1, 2, 3, 4, 5, 6].map((type) => Layer.create(type, container));
  }

  getLayer(type: ELayerType): Layer {
    const layer = this.layers[type];
    if (!layer) throw new Error('Call LayerMgr.init before getLayer.');
    return layer;
  }

  get sceneLayer(): Layer {
    return this.getLayer(ELayerType.Scene);
  }
  get mainUILayer(): Layer {
    return this.getLayer(ELayerType.MainUI);
  }
  get uiLayer(): Layer {
    return this.getLayer(ELayerType.UI);
  }
  get guideLayer(): Layer {
    return this.getLayer(ELayerType.Guide);
  }
  get tipsLayer(): Layer {
    return this.getLayer(ELayerType.Tips);
  }
  get topLayer(): Layer {
    return this.getLayer(ELayerType.Top);
  }
  get logoLayer(): Layer {
    return this.getLayer(ELayerType.Logo);
  }

  getContainerWidth(): number {
    return this.container.width;
  }
  getContainerHeight(): number {
    return this.container.height;
  }

  /**
   * Fills the empty borders around the game with pictures if the screen has another aspect ratio than the game. The
   * pictures also hide nodes that extend beyond the game's edge.
   */
  fillWithImage(): void {
    const { x, y, displayWidth: width, displayHeight: height } = this.container;
    const below = ScreenAdapter.renderH - y - height;
    const right = ScreenAdapter.renderW - x - width;
    if (y > 0.01) this.upper = this.band(UPPER_HOME, (image) => across(image, x, y, -1));
    if (below > 0.01) this.band(LOWER, (image) => across(image, x, below, y + height));
    if (x > 0.01) this.band(SIDE, (image) => beside(image, x, x, false));
    if (right > 0.01) this.band(SIDE, (image) => beside(image, right, x + width, true));
  }

  private band(skin: string, place: (image: Node) => void): Node {
    const image = stage.addChild(new Node());
    image.loadImage(skin, () => {
      if (image.width > 0) place(image);
    });
    return image;
  }

  /** Chooses the picture in the border above the game. `topView` is the name of the top view. */
  changeSpUpper(topView: string): void {
    this.upper?.loadImage(HOME_VIEWS.has(topView) ? UPPER_HOME : UPPER_PAGE);
  }
}

/** Covers a border of height `room` with a picture. `top`: upper edge of the lower border, or -1 for the upper one. */
function across(image: Node, x: number, room: number, top: number): void {
  const scale = ScreenAdapter.contentW / image.width;
  image.scale(scale, Math.max(scale, room / image.height));
  image.pos(x, top < 0 ? room - image.displayHeight : top);
}

function beside(image: Node, room: number, x: number, mirrored: boolean): void {
  const scale = ScreenAdapter.contentH / image.height;
  const wide = Math.max(scale, room / image.width);
  image.scale(mirrored ? -wide : wide, scale);
  image.pos(mirrored ? x + image.displayWidth : x - image.displayWidth, 0);
}
