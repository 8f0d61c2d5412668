import { serverName } from '#features/contests/rank/serverName';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdBuildingStarNewTarget } from '#protocol/net';
import type { BuildingNewStarSchemePreViewUI } from '#ui/buildingNewStar/BuildingNewStarSchemePreView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';

const PARTNER_SLOTS = 3;

/** Loads the clothes in which a player of the audition ranking competes. */
export const loadLineUpClothes = async (playerId: number): Promise<readonly number[]> =>
  (await BuildingStarNewProxy.re.sendBuildingStarNewViewRankPlayer(playerId)).target?.clothingRefIds ?? [];

/** Shows the outfit, partners and scores with which another player competes in the auditions. */
export function showOtherLineUp(ui: BuildingNewStarSchemePreViewUI, target: CmdBuildingStarNewTarget | null): void {
  if (!target || ui.destroyed) return;
  const { getOtherSingleTalentInfoAdd } = BuildingStarNewProxy.re.getBuildingNewStarMainVO;
  const partners = target.partners.map(({ refId, star }) => ({
    refId,
    star,
    addition: getOtherSingleTalentInfoAdd(refId, star),
  }));
  // Add the percentages as integers, in hundredths of a percent, to avoid rounding errors.
  const total = partners.reduce((sum, { addition }) => sum + Math.round(addition * 100), 0) / 100;
  void ui.boxCharacter.wear(target.clothingRefIds);
  ui.lblName.text = target.playerName;
  ui.lblServer.text = serverName(target.serverId);
  ui.lblTotalScore.text = `${longToNumber(target.totalScore)}`;
  ui.lblScore.text = `${longToNumber(target.clothingScore)}`;
  ui.lblTotalAdd.text = `+${total}%`;
  ui.listClothing.array = target.clothingRefIds;
  ui.listPlayer.array = Array.from({ length: PARTNER_SLOTS }, (_, place) => partners[place] ?? null);
}
