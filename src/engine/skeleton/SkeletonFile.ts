import { clock } from '../Clock';
import { loader } from '../load/Loader';
import type { SkeletonData } from './data';
import type { Pose } from './Pose';

/** Loaded skeleton file with its pictures, shared by all nodes that show it. The loader keeps it while it is in use. */
export class SkeletonFile {
  /** Number of nodes that hold the file. */
  users = 0;
  /** Time when the last node released the file, or when the file was loaded if no node has used it. */
  idleSince = clock.now;

  constructor(
    readonly path: string,
    readonly data: SkeletonData,
    /** Creates a pose for one node. Not imported here, so that `Pose` loads only with the first skeleton file. */
    readonly pose: () => Pose,
  ) {}

  hold(): this {
    this.users++;
    return this;
  }

  letGo(): void {
    if (--this.users === 0) this.idleSince = clock.now;
  }

  /**
   * Loads a skeleton file. `done` gets the file, or null if it is missing or invalid. After a connection error, loading
   * is retried as long as `isWanted` returns true. `done` is called after each attempt.
   */
  static load(path: string, done: (file: SkeletonFile | null) => void, isWanted?: () => boolean): void {
    loader.loadWanted(path, 'skeleton', done, isWanted);
  }
}
