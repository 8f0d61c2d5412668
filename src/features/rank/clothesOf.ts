import type { CommonRankVO } from './CommonRankVO';
import { RankProxy } from './RankProxy';

/** What somebody on a board wears. A guild is shown by its president. */
export async function clothesOf({ data }: CommonRankVO): Promise<readonly number[]> {
  if (data.look) return data.look.clothingRefId;
  const { clothingInfo } = await RankProxy.re.sendGetPlayerClothing(data.presidentId || data.playerId);
  return clothingInfo?.look?.clothingRefId ?? [];
}
