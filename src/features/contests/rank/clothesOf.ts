import type { CommonRankVO } from './CommonRankVO';
import { RankProxy } from './RankProxy';

/** Clothes of a ranked player, or of a ranked guild's president. Requested if the row doesn't contain them. */
export async function clothesOf({ data }: CommonRankVO): Promise<readonly number[]> {
  return data.look ? data.look.clothingRefId : loadPlayerClothes(data.presidentId || data.playerId);
}

/** Requests the ids of the clothes that a player wears. */
export async function loadPlayerClothes(playerId: number): Promise<readonly number[]> {
  const { clothingInfo } = await RankProxy.re.sendGetPlayerClothing(playerId);
  return clothingInfo?.look?.clothingRefId ?? [];
}
