import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { SkeletonFile } from '#engine/skeleton/SkeletonFile';
import { Minute } from '#framework/constants';
import { AssetsLog } from '#framework/log/loggers';

const FIGURE_FILE = /(^|\/)sk\.txt$/;

/** Frees the memory of figures' skeleton files (bodies and clothes) that haven't been used for a while. */
export class SpineManager {
  /** Milliseconds until an unused file is freed, and between two checks for such files. */
  static releaseTime = 5 * Minute;
  static releaseInterval = Minute;
  /** Maximum number of unused files to keep in memory. The most recently used files are kept. */
  static mostUnused = 6;

  /**
   * Frees files that have been unused for `releaseTime`. If more than `mostUnused` files are unused, also frees the
   * oldest of them. With `force`, frees all unused files.
   */
  static releaseRes(force = false): void {
    const unused = loader.paths
      .filter((path) => FIGURE_FILE.test(path))
      .map((path) => loader.get(path))
      .filter((file) => file instanceof SkeletonFile)
      .filter(({ users }) => users === 0);
    unused.sort((a, b) => b.idleSince - a.idleSince);
    for (const [i, { path, data, idleSince }] of unused.entries()) {
      if (!force && i < SpineManager.mostUnused && clock.now - idleSince < SpineManager.releaseTime) {
        loader.retire(path);
        continue;
      }
      AssetsLog.info(`sk ${data.order ? 'base' : 'part'} cache clear: ${path}`);
      loader.clear(path);
    }
  }

  static autoReleaseRes(on: boolean): void {
    clock.clear(SpineManager, SpineManager.releaseRes);
    if (on) clock.loop(SpineManager.releaseInterval, SpineManager, SpineManager.releaseRes);
  }

  /** Loads a file and keeps it in memory permanently. */
  static doNotRelease(path: string): void {
    SkeletonFile.load(path, (file) => file?.hold());
  }
}
