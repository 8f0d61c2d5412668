import type { XY } from '#engine/Node';
import type { Panel } from '#engine/ui/Panel';
import type { Slider } from '#engine/ui/Slider';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import type { IndustryScene } from '../interior';
import { IndustrySceneScript } from './IndustrySceneScript';
import { IndustryUtils } from './IndustryUtils';

/** Where the slider stands when a room opens. */
const NEAR = 30;
/** What signs and counters cover of the upper edge. */
const COVERED = 240;

/** The inside of a shop, as far as it is in sight: it can be moved, and looked at from near and far. */
export class Room {
  private scene: IndustryScene | null = null;
  /** At which all of it is as high as the screen. */
  private least = 1;
  private scale = 1;

  constructor(
    private readonly panel: Panel,
    private readonly slider: Slider,
  ) {
    slider.on('change', this, this.zoom);
  }

  /** Opens with her counter in the middle: around it stands what comes first. */
  show(building: number, keepsZoom = false): void {
    const { panel, slider } = this;
    this.scene?.destroy();
    const scene = IndustryUtils.getScene(building);
    this.scene = scene;
    if (!scene) return;
    this.least = Math.min(1, panel.height / scene.height);
    if (!keepsZoom) slider.value = NEAR;
    this.scale = this.scaleAt(slider.value);
    panel.addChild(scene.scale(this.scale));
    const { x, y, width, height } = scene.findScript(IndustrySceneScript)!.counter ?? scene;
    this.scrollTo({ x: x + width / 2, y: y + height / 2 - COVERED / 2 / this.scale });
    void AutoAssetMgr.it.clearExchanged();
  }

  /** The upper end of the slider is its least value. */
  step(by: number): void {
    this.slider.value += by;
  }

  scrollTo({ x, y }: XY): void {
    const { panel, scale } = this;
    panel.scrollTo(x * scale - panel.width / 2, y * scale - panel.height / 2);
  }

  private scaleAt(value: number): number {
    return 1 - ((1 - this.least) * value) / 100;
  }

  /** What is in the middle of the screen stays there. */
  private zoom(value: number): void {
    const { panel, scene } = this;
    if (!scene) return;
    const middle = scene.globalToLocal(panel.centre());
    this.scale = this.scaleAt(value);
    scene.scale(this.scale);
    this.scrollTo(middle);
  }
}
