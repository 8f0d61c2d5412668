import { clock } from '#engine/Clock';
import { type Callback, call } from '#engine/Handler';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { SkeletonFile } from '#engine/skeleton/SkeletonFile';
import { SpineManager } from './SpineManager';

/**
 * Animated figure whose clothes can be changed. Each piece of clothing is a skeleton file of its own, attached to the
 * body. The old clothes stay visible until all files of the new clothes are loaded.
 */
export class SpineSkeletonEx extends Skeleton {
  private autoPlay = true;
  private isFixed = false;
  /** `worn`: clothes already on the figure. `chosen`: clothes to wear (undefined = loading, null = failed). */
  private readonly chosen = new Map<string, SkeletonFile | null | undefined>();
  private readonly worn = new Map<string, SkeletonFile>();
  private waiters: Callback[] = [];

  static free(): SpineSkeletonEx {
    return new SpineSkeletonEx();
  }

  recover(): void {
    this.destroy();
  }

  /** Loads the body. Loading a different body takes off all clothes. With `fixedMode`, the figure can't wear any. */
  loadAni(path: string, done?: Callback | null, autoPlay = this.autoPlay, fixedMode = this.isFixed): this {
    this.autoPlay = autoPlay;
    this.isFixed = fixedMode;
    if (this.url && this.url !== path) this.clearParts();
    return this.load(path, () => call(done), autoPlay);
  }

  protected override take(body: SkeletonFile | null): void {
    super.take(body);
    this.dress();
  }

  /** Puts on more clothes. The figure also keeps the clothes that it already wears. */
  changeParts(paths: readonly string[], done?: Callback | null): this {
    return this.choose([...this.chosen.keys(), ...paths], done);
  }

  /** Puts on exactly these clothes and takes off all others. */
  wear(paths: readonly string[], done?: Callback | null): this {
    return this.choose(paths, done);
  }

  /** Takes off these clothes immediately; by default, all clothes. */
  clearParts(paths: readonly string[] = [...this.chosen.keys(), ...this.worn.keys()]): this {
    for (const path of paths) {
      this.forget(path);
      this.takeOff(path);
    }
    this.settle();
    this.dress();
    return this;
  }

  get parts(): string[] {
    return [...this.worn.keys()];
  }

  private choose(paths: readonly string[], done: Callback | null | undefined): this {
    if (this.isFixed && paths.length > 0) throw new Error('Can not change part in fixed mode');
    if (done) this.waiters.push(done);
    for (const path of this.chosen.keys()) if (!paths.includes(path)) this.forget(path);
    const missing = paths.filter((path) => !this.chosen.get(path));
    for (const path of missing) this.chosen.set(path, undefined);
    for (const path of new Set(missing)) {
      const isMissing = (): boolean => !this.destroyed && this.chosen.has(path) && !this.chosen.get(path);
      SkeletonFile.load(path, (file) => isMissing() && this.partCame(path, file), isMissing);
    }
    this.dress();
    return this;
  }

  private partCame(path: string, file: SkeletonFile | null): void {
    this.chosen.set(path, file?.hold() ?? null);
    this.dress();
    SpineManager.releaseRes();
  }

  private forget(path: string): void {
    this.chosen.get(path)?.letGo();
    this.chosen.delete(path);
  }

  private takeOff(path: string): void {
    this.pose?.removePart(path);
    this.worn.get(path)?.letGo();
    this.worn.delete(path);
  }

  /** Puts on the chosen clothes and calls the waiting callbacks, as soon as all files are loaded or have failed. */
  private dress(): void {
    const { pose, chosen, worn } = this;
    if (this.isLoading || [...chosen.values()].includes(undefined)) return;
    if (pose) {
      for (const path of worn.keys()) if (!chosen.has(path)) this.takeOff(path);
      for (const [path, file] of chosen) {
        if (!file || worn.has(path)) continue;
        worn.set(path, file.hold());
        pose.addPart(path, file.data);
      }
      this.settle();
    }
    const { waiters } = this;
    this.waiters = [];
    for (const done of waiters) call(done);
  }

  protected override onDestroy(): void {
    for (const file of [...this.chosen.values(), ...this.worn.values()]) file?.letGo();
    this.chosen.clear();
    this.worn.clear();
    super.onDestroy();
    clock.callLater(SpineManager, SpineManager.releaseRes);
  }
}
