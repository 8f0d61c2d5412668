import { PathUtil } from '#framework/util/PathUtil';
import { asJson, type ResourceFiles } from '../resources/files';
import { createGroundMap, type Ground } from './ground';
import { shopGrounds } from './shops';

/** Features with places to walk in list their maps here. The ground of each is only created on request. */
const groundSources: readonly (() => Promise<(readonly [map: string, () => Promise<Ground>])[]>)[] = [shopGrounds];

/** Map files of all places where characters walk. */
export async function mapFiles(): Promise<ResourceFiles> {
  const all = await Promise.all(groundSources.map((list) => list()));
  return new Map(
    all
      .flat()
      .map(([map, ground]) => [PathUtil.getMapPath(map), async () => asJson(createGroundMap(map, await ground()))]),
  );
}
