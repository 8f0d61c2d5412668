import { PathUtil } from '#framework/util/PathUtil';
import { asJson, type Files } from '../resources/files';
import { type Ground, groundMap } from './ground';
import { shopGrounds } from './shops';

/** Whoever has places to walk about in names their maps here, and says what each is like once it is asked for. */
const grounds: readonly (() => Promise<(readonly [map: string, () => Promise<Ground>])[]>)[] = [shopGrounds];

/** The ground of every place where people walk. */
export async function mapFiles(): Promise<Files> {
  const all = await Promise.all(grounds.map((list) => list()));
  return new Map(
    all.flat().map(([map, ground]) => [PathUtil.getMapPath(map), async () => asJson(groundMap(map, await ground()))]),
  );
}
