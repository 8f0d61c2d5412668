import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { GuildNoctivagantRewardItemUI } from '#ui/guildNoctivagant/item/GuildNoctivagantRewardItem';
import type { GuildNoctivagantRewardRef } from '../../GuildNoctivagantRefs';
import { gradeSealPath } from '../../grades';
import { eNoctivagantReward } from '../../NoctivagantRules';

const LANTERN = 'ui/kit/icon/lantern.png';

export class GuildNoctivagantRewardItem extends GuildNoctivagantRewardItemUI {
  set dataSource(row: GuildNoctivagantRewardRef) {
    const isGrade = row.type === eNoctivagantReward.grade;
    this.imgGrade.skin = isGrade ? gradeSealPath(row.id) : LANTERN;
    this.lbDesc.text = row.desc;
    this.lbFrom.text = StringUtil.format(isGrade ? Language.patrolScore : Language.patrolMembers, row.param);
    this.list.array = ItemUtils.design2itemList(row.reward);
  }
}
