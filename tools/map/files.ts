import { PathUtil } from '#framework/util/PathUtil';
import { asJson, type ResourceFiles } from '../resources/files';
import { createGroundMap, type Ground } from './ground';
import { shopGrounds } from './shops';

/**
 * Functions that list the places where characters walk, one function for each game feature. A place consists of the
 * name of its map and a function that creates its floor plan.
 */
const groundSources: readonly (() => Promise<(readonly [map: string, () => Promise<Ground>])[]>)[] = [shopGrounds];

/** Creates the map files of all places in which characters walk. */
export async function groundMapFiles(): Promise<ResourceFiles> {
  const all = await Promise.all(groundSources.map((list) => list()));
  return new Map(
    all
      .flat()
      .map(([map, ground]) => [PathUtil.getMapPath(map), async () => asJson(createGroundMap(map, await ground()))]),
  );
}
