import { loader } from '#engine/load/Loader';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';

const LOWEST_PRIORITY = 4;

/** Files of the last call. They stay in memory until the next call. */
let preloadedFiles: readonly string[] = [];

/**
 * Preloads the pictures of an upcoming scene, in place of those of the previous call. The returned function releases
 * them.
 */
export function preloadPictures(pictures: readonly string[]): () => void {
  const { holds } = AutoAssetMgr.it;
  for (const file of preloadedFiles) holds.unclaim(file);
  preloadedFiles = [...new Set(pictures.map((picture) => loader.atlasOf(picture) ?? picture))];
  for (const file of preloadedFiles) {
    holds.claim(file);
    loader.load(file, { priority: LOWEST_PRIORITY });
  }
  const expected = preloadedFiles;
  return () => {
    if (preloadedFiles === expected) preloadPictures([]);
  };
}
