import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { SkeletonFile } from '#engine/skeleton/SkeletonFile';
import { AssetsLog } from '#framework/log/loggers';

const FIGURE_FILE = /(^|\/)sk\.txt$/;

/** Frees bodies and clothes that no figure has worn for a while. */
export class SpineManager {
  /** Milliseconds after which an unused file may go. */
  static releaseTime = 300_000;
  static releaseInterval = 60_000;

  /** Forced, whatever is unused goes at once. */
  static releaseRes(force = false): void {
    for (const path of loader.paths) {
      if (!FIGURE_FILE.test(path)) continue;
      const file = loader.get(path);
      if (!(file instanceof SkeletonFile) || file.users > 0) continue;
      if (!force && clock.now - file.idleSince < SpineManager.releaseTime) continue;
      AssetsLog.info(`sk ${file.data.order ? 'base' : 'part'} cache clear: ${path}`);
      loader.clear(path);
    }
  }

  static autoReleaseRes(on: boolean): void {
    clock.clear(SpineManager, SpineManager.releaseRes);
    if (on) clock.loop(SpineManager.releaseInterval, SpineManager, SpineManager.releaseRes);
  }

  /** Loads a file and holds it for good. */
  static doNotRelease(path: string): void {
    SkeletonFile.load(path, (file) => file?.hold());
  }
}
