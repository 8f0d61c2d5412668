import { PathUtil } from '#framework/util/PathUtil';
import { asJson, type Files } from '../resources/files';
import { type Ground, groundMap } from './ground';
import { shopGrounds } from './shops';

/** Features with places to walk in list their maps here. The ground of each is only created on request. */
const grounds: readonly (() => Promise<(readonly [map: string, () => Promise<Ground>])[]>)[] = [shopGrounds];

/** Map files of all places where characters walk. */
export async function mapFiles(): Promise<Files> {
  const all = await Promise.all(grounds.map((list) => list()));
  return new Map(
    all.flat().map(([map, ground]) => [PathUtil.getMapPath(map), async () => asJson(groundMap(map, await ground()))]),
  );
}
