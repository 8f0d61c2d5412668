import { ItemUtils } from '#data/item/ItemUtils';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { CmdBuildingStarNewPkMatchRspMsg } from '#protocol/net';
import type { BuildingNewStarSucDialogUI } from '#ui/buildingNewStar/BuildingNewStarSucDialog';

/** Both sides of a match, and what it changed. Heat has its own line. */
export function showMatch(ui: BuildingNewStarSucDialogUI, match: CmdBuildingStarNewPkMatchRspMsg): void {
  const { changeHeat, enemy, originHeat, reward, self } = match;
  if (self) ui.mine.show(self);
  if (enemy) ui.theirs.show(enemy);
  ui.labHotNum.text = `${originHeat}`;
  ui.labHotAdd.text = heatText(changeHeat);
  const won = ItemUtils.server2itemList(reward).filter(
    ({ itemRefId }) => itemRefId !== eCURRENCY_INITIAL_TYPE.AUDITION_HEAT,
  );
  ui.listItem.array = won;
  ui.box.visible = won.length > 0;
}

/** What a match did to her heat. */
export const heatText = (change: number): string => (change >= 0 ? ` +${change}` : ` ${change}`);
