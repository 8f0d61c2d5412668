import { ItemUtils } from '#data/item/ItemUtils';
import { Markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { BuildingStarPlayScoreRewardItemUI } from '#ui/buildingNewStar/item/BuildingStarPlayScoreRewardItem';
import type { PlayScoreReward } from '../../BuildingStarNewPlayVO';
import { BuildingStarNewProxy } from '../../BuildingStarNewProxy';

const [REACHED, OPEN] = ['#57a74f', '#ea4a49'];

export class BuildingStarPlayScoreRewardItem extends BuildingStarPlayScoreRewardItemUI {
  set dataSource(row: PlayScoreReward) {
    const total = BuildingStarNewProxy.re.getBuildingStarNewPlayVO?.getTotalScore() ?? 0;
    this.list.array = ItemUtils.design2itemList(row.reward);
    this.html.html = Markup.ours(StringUtil.format(Language.m248, total >= row.score ? REACHED : OPEN, row.score));
  }
}
