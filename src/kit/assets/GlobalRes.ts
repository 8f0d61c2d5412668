import { SkeletonFile } from '#engine/skeleton/SkeletonFile';
import { singleton } from '#framework/singleton';

const PATHS = {
  itemAni: 'effect/daojukuang/daojukuang.sk',
  rewardAni: 'effect/gongxihuode/gongxihuode.sk',
  taskAni1: 'effect/mainTaskDialog/zxrwtc_1.sk',
  taskAni2: 'effect/mainTaskDialog/zxrwtc_2.sk',
} as const;

/** Loads the animated effects for item icons, rewards and tasks once, and keeps the files in memory. */
export class GlobalRes {
  static get it(): GlobalRes {
    return singleton(this);
  }

  private readonly files = new Map<string, SkeletonFile>();

  /** Loads the effects for item icons, rewards and tasks. If a file is missing, its effect isn't shown. */
  async loadAni(): Promise<void> {
    await Promise.all(Object.values(PATHS).map((path) => this.hold(path)));
  }

  path(name: keyof typeof PATHS): string {
    return PATHS[name];
  }

  private hold(path: string): Promise<void> {
    if (this.files.has(path)) return Promise.resolve();
    return new Promise((resolve) => {
      SkeletonFile.load(path, (file) => {
        if (file) this.files.set(path, file.hold());
        resolve();
      });
    });
  }
}
