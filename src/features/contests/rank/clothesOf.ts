import type { CommonRankVO } from './CommonRankVO';
import { RankProxy } from './RankProxy';

/** Clothes of a ranked player, or of the president for a guild. Fetched if the row doesn't include them. */
export async function clothesOf({ data }: CommonRankVO): Promise<readonly number[]> {
  return data.look ? data.look.clothingRefId : clothesOfPlayer(data.presidentId || data.playerId);
}

export async function clothesOfPlayer(playerId: number): Promise<readonly number[]> {
  const { clothingInfo } = await RankProxy.re.sendGetPlayerClothing(playerId);
  return clothingInfo?.look?.clothingRefId ?? [];
}
