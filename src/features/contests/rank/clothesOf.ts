import type { CommonRankVO } from './CommonRankVO';
import { RankProxy } from './RankProxy';

/** What somebody on a board wears. A guild is shown by its president. */
export async function clothesOf({ data }: CommonRankVO): Promise<readonly number[]> {
  return data.look ? data.look.clothingRefId : clothesOfPlayer(data.presidentId || data.playerId);
}

export async function clothesOfPlayer(playerId: number): Promise<readonly number[]> {
  const { clothingInfo } = await RankProxy.re.sendGetPlayerClothing(playerId);
  return clothingInfo?.look?.clothingRefId ?? [];
}
