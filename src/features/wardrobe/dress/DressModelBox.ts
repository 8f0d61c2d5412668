import { Box } from '#engine/ui/Box';
import { SpineSkeletonEx } from '#kit/figure/SpineSkeletonEx';
import { ResLoading } from '#kit/loading/ResLoading';

const SPINNER_AFTER = 500;
let loadingCount = 0;

/** Box with a figure that can wear clothes. The figure's feet are at the middle of the lower edge. */
export class DressModelBox extends Box {
  readonly skeleton = this.addChild(SpineSkeletonEx.free());
  /** Ids of the worn pieces, by sub type. */
  clothes: ReadonlyMap<number, number> = new Map();
  /** Figure's scale before the first zoom. All zoom levels are relative to this scale. Null until then. */
  baseScale: number | null = null;
  private isFixed: boolean | undefined;

  protected override onResize(): void {
    this.skeleton?.pos(this.width >> 1, this.height);
  }

  /**
   * Loads the figure's body. With `fixedMode`, the figure can't change clothes. The first call decides this for all
   * later calls.
   */
  loadAni(path: string, autoPlay: boolean, fixedMode = false): Promise<void> {
    this.isFixed ??= fixedMode;
    return new Promise((done) => this.skeleton.loadAni(path, () => done(), autoPlay, this.isFixed));
  }

  changeParts(paths: readonly string[], cleared: readonly string[] = []): Promise<void> {
    if (cleared.length > 0) this.skeleton.clearParts(cleared);
    return new Promise((done) => this.skeleton.changeParts(paths, () => done()));
  }

  /**
   * Shows or hides the loading indicator, which all figures share. It stays visible until the last figure has loaded.
   */
  showLoading(on: boolean): void {
    if (this.isFixed) return;
    loadingCount = Math.max(0, loadingCount + (on ? 1 : -1));
    if (on) ResLoading.it.show(SPINNER_AFTER);
    else if (loadingCount === 0) ResLoading.it.hide();
  }

  stop(): void {
    this.skeleton.stop();
  }
}
