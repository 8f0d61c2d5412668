import { ItemUtils } from '#data/item/ItemUtils';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { CmdBuildingStarNewPkMatchRspMsg } from '#protocol/net';
import type { BuildingNewStarSucDialogUI } from '#ui/buildingNewStar/BuildingNewStarSucDialog';

/** Fills the result dialog of an audition match with both players, the change of points and the rewards. */
export function showMatchResult(ui: BuildingNewStarSucDialogUI, match: CmdBuildingStarNewPkMatchRspMsg): void {
  const { changeHeat, enemy, originHeat, reward, self } = match;
  if (self) ui.mine.show(self);
  if (enemy) ui.theirs.show(enemy);
  ui.labHotNum.text = `${originHeat}`;
  ui.labHotAdd.text = heatChangeLabel(changeHeat);
  const won = ItemUtils.server2itemList(reward).filter(
    ({ itemRefId }) => itemRefId !== eCURRENCY_INITIAL_TYPE.AUDITION_HEAT,
  );
  ui.listItem.array = won;
  ui.box.visible = won.length > 0;
}

/** Formats a change of ranking points with its sign and a leading space, e.g. " +30". */
export const heatChangeLabel = (change: number): string => (change >= 0 ? ` +${change}` : ` ${change}`);
