import { FriendProxy } from '#features/people/friend/FriendProxy';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import type { FigurePanel } from '#kit/figure/FigurePanel';
import { BuildingStarProxy } from '../BuildingStarProxy';

interface Place {
  readonly figure: FigurePanel;
  readonly friend: FigurePanel;
}

/** Shows the player's figure and, beside it, the figure of the friend who rests with the player today. */
export function showRestingPlayers({ figure, friend }: Place): void {
  const { coopPlayer } = BuildingStarProxy.re.buildingStarTangquanVO;
  void figure.wear(DressProxy.re.getDressClothes());
  friend.visible = coopPlayer !== null;
  if (coopPlayer) void friend.wear(fetchPlayerClothes(coopPlayer.playerId));
}

/** Requests the clothes that a player currently wears. */
export async function fetchPlayerClothes(playerId: number): Promise<readonly number[]> {
  const { look } = await FriendProxy.re.reqOtherPlayerModel(playerId);
  return look?.clothingRefId ?? [];
}
