import { clock } from '../Clock';
import { loader } from '../load/Loader';
import type { SkeletonData } from './data';
import type { Pose } from './Pose';

/** A skeleton with its pictures, shared by all figures that show it. The loader keeps it while somebody holds it. */
export class SkeletonFile {
  /** How many hold it. */
  users = 0;
  /** When the last one let go, or when it came, if nobody took it. */
  idleSince = clock.now;

  constructor(
    readonly path: string,
    readonly data: SkeletonData,
    /** A figure of its own. What moves figures comes with the first file, not with the first screen. */
    readonly pose: () => Pose,
  ) {}

  hold(): this {
    this.users++;
    return this;
  }

  letGo(): void {
    if (--this.users === 0) this.idleSince = clock.now;
  }

  /** `done` comes with null for a file that can't be had or read; once more if the line lost it and it is wanted. */
  static load(path: string, done: (file: SkeletonFile | null) => void, isWanted?: () => boolean): void {
    loader.loadWanted(path, 'skeleton', done, isWanted);
  }
}
