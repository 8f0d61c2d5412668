/*
 * Shows one rest option as a card: background, effect and cost come from the option's data, while
 * `selected` changes only the frame, so the two setters can run in either order.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { PathUtil } from '#framework/util/PathUtil';
import { BuildingStarTangquanItemUI } from '#ui/buildingStar/item/BuildingStarTangquanItem';
import type { RestOption } from '../../BuildingStarRefs';
import { restEffectSign } from '../../BuildingStarRules';

/** Rest break that the player can choose, with its effect and its stamina cost. */
export class BuildingStarTangquanItem extends BuildingStarTangquanItemUI {
  set dataSource(rest: RestOption) {
    // Only the first item of each list is used. An empty list yields undefined, which blanks the
    // matching texts and icon below.
    const [gain] = ItemUtils.design2itemList(rest.baseReward);
    const [cost] = ItemUtils.design2itemList(rest.vitCost);
    this.imgBg.skin = PathUtil.getBuildingStar(rest.imgBG);
    this.labItemName.text = gain?.itemName ?? '';
    this.labFatigueNum.text = gain ? `${restEffectSign(gain.itemRefId)}${gain.count}` : '';
    this.imgCost.skin = cost?.getItemIcon() ?? '';
    this.labMoveNum.text = cost ? `-${cost.count}` : '';
  }

  set selected(on: boolean) {
    this.imgFrame.skin = `ui/kit/${on ? 'cardOn' : 'card'}.png`;
  }
}
