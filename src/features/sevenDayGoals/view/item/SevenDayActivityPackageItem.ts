import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { showPack } from '#kit/view/pack';
import { SevenDayActivityPackageItemUI } from '#ui/sevenDayActivity/item/SevenDayActivityPackageItem';
import { SevenDayActivityDyProxy } from '../../SevenDayActivityDyProxy';
import type { GoalPackage } from '../../SevenDayVO';

/** A pack of one day, and the points that it brings beside its goods. */
export class SevenDayActivityPackageItem extends SevenDayActivityPackageItemUI {
  override $varName = 'SevenDayActivityPackageItem';

  set dataSource(pack: GoalPackage | undefined) {
    const { re } = SevenDayActivityDyProxy;
    const record = re.getSevenDayVO();
    if (!pack || !record) return;
    const { sevenDayGoalShopRefId: id, name, canPayCount, reward, originalPrice, realPrice } = pack;
    const gain = record.getRewardExceptScore(reward);
    const [before] = ItemUtils.design2itemList(originalPrice);
    this.txtScore.text = `+${gain.score}`;
    showPack(this.row, {
      name,
      rewards: gain.reward,
      price: { items: ItemUtils.design2itemList(realPrice) },
      left: Math.max(0, canPayCount - record.getPackageBuyCount(id)),
      limit: Language.p650,
      asks: 'whether',
      ...(record.getActivityTaskEndTime() <= 0 && { locked: Language.p181, note: Language.p181 }),
      buy: () => re.sendCmdSevenDayActivityPurchaseGiftReqMsg(record.getActivityId(), id),
    });
    if (before) this.row.lbVip.text = StringUtil.format(Language.priceBefore, `${before.count}${before.itemName}`);
  }
}
