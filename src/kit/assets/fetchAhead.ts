import { loader } from '#engine/load/Loader';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';

/** After whatever is needed now. */
const LAST = 4;

/** Of the scene that is expected: they stay until another one is. */
let files: readonly string[] = [];

/** Fetches pictures before the scene begins that shows them. Who calls the result no longer expects it. */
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
