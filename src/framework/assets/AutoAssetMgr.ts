import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { AppFacade } from '../facade/AppFacade';
import { NotifyName } from '../facade/NotifyName';
import { gameHooks } from '../hooks';
import { singleton } from '../singleton';
import { AssetConfig } from './AssetConfig';
import { ResourceUsage } from './ResourceUsage';

const SPARE_MS = 300_000;

/** Frees what no view shows any more, each time one closes. Feature code never unloads anything itself. */
export class AutoAssetMgr {
  static get it(): AutoAssetMgr {
    return singleton(this);
  }

  readonly holds = new ResourceUsage(AssetConfig.isResident);
  /** Reports what a closed view left behind. */
  memoryMode = false;
  private readonly loadedBefore = new Map<string, ReadonlySet<string>>();

  init(): void {
    stage.off('onMemoryWarning', this, this.onMemoryWarning);
    stage.on('onMemoryWarning', this, this.onMemoryWarning);
    clock.loop(SPARE_MS, this, this.clearSpare);
  }

  /** A control took a picture or an effect: its atlas, or the single file, is held from now on. */
  trackingAssetImg(picture: string, user: Node): void {
    this.holds.use(fileOf(picture), user);
  }

  /** The control shows another picture now. */
  removerAssetRef(picture: string, user: Node): void {
    this.holds.drop(fileOf(picture), user);
  }

  addViewAtlas(names: readonly string[], view: Node, viewName: string): void {
    for (const name of names) this.trackingAssetImg(name, view);
    if (AssetConfig.inBigSceneSwitchList(viewName)) gameHooks.collectGarbage();
  }

  clearAsset(): void {
    this.holds.sweep();
    this.clearSpare();
  }

  /** Also what the next view might have shown again. */
  clearSpare(): void {
    loader.makeRoom(0);
  }

  /** For a view that goes on with other large pictures: the old ones are seen until the new ones are there. */
  async clearExchanged(): Promise<void> {
    await loader.idle();
    this.clearAsset();
  }

  get gpuMemory(): number {
    return Math.floor(loader.gpuBytes / 1024 / 1024);
  }

  openViewAsset(viewName: string): void {
    if (this.memoryMode) this.loadedBefore.set(viewName, new Set(loader.paths));
  }

  closeViewAsset(viewName: string): void {
    if (AssetConfig.inViewCloseList(viewName)) gameHooks.collectGarbage();
    const before = this.loadedBefore.get(viewName);
    if (!this.memoryMode || !before) return;
    this.clearSpare();
    for (const path of loader.paths) {
      const meant = before.has(path) || path.startsWith('sound/') || AssetConfig.isResident(path);
      if (!meant) console.warn(`关闭界面${viewName}后资源${path}没有被清理掉`);
    }
  }

  /** Who holds what, for the debug key. */
  dump(): string[] {
    return [...this.holds].map(({ path, users }) => {
      const lines = users.map((user) => `资源url=${path} GID=${user.id} view=${user.$viewName}\n`);
      return `${lines.join('')}资源url=${path} 使用者数量=${users.length}\n`;
    });
  }

  private onMemoryWarning(data: unknown): void {
    console.warn('memory warning, GPU memory in MB:', this.gpuMemory);
    AppFacade.dsp.event(NotifyName.MemoryWarn, data);
    gameHooks.collectGarbage();
  }
}

const fileOf = (picture: string): string => loader.atlasOf(picture) ?? picture;
