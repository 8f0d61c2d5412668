import { SkeletonFile } from '#engine/skeleton/SkeletonFile';
import { singleton } from '#framework/singleton';

const PATHS = {
  itemAni: 'effect/daojukuang/daojukuang.sk',
  rewardAni: 'effect/gongxihuode/gongxihuode.sk',
  taskAni1: 'effect/mainTaskDialog/zxrwtc_1.sk',
  taskAni2: 'effect/mainTaskDialog/zxrwtc_2.sk',
} as const;

/** Effects that item boxes, rewards and tasks share all the time: loaded once and held for good. */
export class GlobalRes {
  static get it(): GlobalRes {
    return singleton(this);
  }

  private readonly files = new Map<string, SkeletonFile>();

  /** One that can't be had leaves its place without an effect. */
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
