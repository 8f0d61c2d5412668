import { loader } from '#engine/load/Loader';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';

const LOWEST_PRIORITY = 4;

/** Files that the latest `preloadPictures` call keeps in memory. */
let preloadedFiles: readonly string[] = [];

/** Preloads pictures and releases those of the previous call. Returns a function that releases the new pictures. */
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
