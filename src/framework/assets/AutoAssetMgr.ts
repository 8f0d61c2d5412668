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

/** Frees resources that no open view uses, each time a view closes. Feature code never unloads resources itself. */
export class AutoAssetMgr {
  static get it(): AutoAssetMgr {
    return singleton(this);
  }

  readonly holds = new ResourceUsage(AssetConfig.isResident);
  /** Set by the URL parameter `memory`: warns about resources that stay loaded after their view has closed. */
  memoryMode = false;
  private readonly loadedBefore = new Map<string, ReadonlySet<string>>();

  init(): void {
    stage.off('onMemoryWarning', this, this.onMemoryWarning);
    stage.on('onMemoryWarning', this, this.onMemoryWarning);
    clock.loop(SPARE_MS, this, this.clearSpare);
  }

  /**
   * Keeps a picture or an effect in memory while a node uses it. For pictures that are packed in an atlas, keeps the
   * whole atlas.
   */
  trackingAssetImg(picture: string, user: Node): void {
    this.holds.use(fileOf(picture), user);
  }

  /** Stops keeping a picture in memory for a node, for example because the node now shows another picture. */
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

  /** Frees all cached pictures that no view uses at the moment. */
  clearSpare(): void {
    loader.makeRoom(0);
  }

  /**
   * Frees the pictures that a view no longer shows. Waits until the new pictures are loaded, so that the old ones stay
   * visible until then.
   */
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

  /** Lists the held resources and the nodes that use them, for the debug key F6. */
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
