import type { XY } from '#engine/Node';
import type { Panel } from '#engine/ui/Panel';
import type { Slider } from '#engine/ui/Slider';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import type { IndustryScene } from '../createRoomClass';
import { IndustrySceneScript } from './IndustrySceneScript';
import { IndustryUtils } from './IndustryUtils';

/** Initial value of the zoom slider: 0 is the largest view, 100 zooms out until the room's whole height fits. */
const START_ZOOM = 30;
/** Height in pixels of the area at the top of the panel that is covered by labels and signs. */
const TOP_OVERLAY = 240;

/** The interior of a shop, which can be scrolled, and zoomed with a slider. */
export class Room {
  private scene: IndustryScene | null = null;
  /** Scale at which the room is as high as the panel. */
  private minScale = 1;
  private scale = 1;

  constructor(
    private readonly panel: Panel,
    private readonly slider: Slider,
  ) {
    slider.on('change', this, this.zoom);
  }

  /** Shows the room of a shop with its counter in the middle of the screen. */
  show(building: number, keepsZoom = false): void {
    const { panel, slider } = this;
    this.scene?.destroy();
    const scene = IndustryUtils.getScene(building);
    this.scene = scene;
    if (!scene) return;
    this.minScale = Math.min(1, panel.height / scene.height);
    if (!keepsZoom) slider.value = START_ZOOM;
    this.scale = this.scaleAt(slider.value);
    panel.addChild(scene.scale(this.scale));
    const { x, y, width, height } = scene.findScript(IndustrySceneScript)!.counter ?? scene;
    this.scrollTo({ x: x + width / 2, y: y + height / 2 - TOP_OVERLAY / 2 / this.scale });
    void AutoAssetMgr.it.clearExchanged();
  }

  /** Changes the zoom by moving the slider. Negative values zoom in. */
  step(by: number): void {
    this.slider.value += by;
  }

  scrollTo({ x, y }: XY): void {
    const { panel, scale } = this;
    panel.scrollTo(x * scale - panel.width / 2, y * scale - panel.height / 2);
  }

  private scaleAt(value: number): number {
    return 1 - ((1 - this.minScale) * value) / 100;
  }

  /** Changes the zoom, and keeps the middle of the visible area in place. */
  private zoom(value: number): void {
    const { panel, scene } = this;
    if (!scene) return;
    const middle = scene.globalToLocal(panel.centre());
    this.scale = this.scaleAt(value);
    scene.scale(this.scale);
    this.scrollTo(middle);
  }
}
