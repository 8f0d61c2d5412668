import { loader } from '#engine/load/Loader';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';

const LAST = 4;

/** Files of the last call. They stay in memory until the next call. */
let files: readonly string[] = [];

/**
 * Preloads the pictures of an upcoming scene, in place of those of the previous call. The returned function releases
 * them.
 */
export function fetchAhead(pictures: readonly string[]): () => void {
  const { holds } = AutoAssetMgr.it;
  for (const file of files) holds.unclaim(file);
  files = [...new Set(pictures.map((picture) => loader.atlasOf(picture) ?? picture))];
  for (const file of files) {
    holds.claim(file);
    loader.load(file, { priority: LAST });
  }
  const expected = files;
  return () => {
    if (files === expected) fetchAhead([]);
  };
}
