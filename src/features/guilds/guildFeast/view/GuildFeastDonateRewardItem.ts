import { ItemUtils } from '#data/item/ItemUtils';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { submit } from '#kit/view/tap';
import { GuildFeastDonateRewardItemUI } from '#ui/guildFeast/GuildFeastDonateRewardItem';
import { GuildFeastProxy } from '../GuildFeastProxy';
import type { DonateReward } from '../GuildFeastRefMgr';

const [REACHED, SHORT] = ['#2ea93a', '#ff625f'];

/** Player's progress towards a donation reward. `order` sorts claimable rewards first, claimed ones last. */
export function donationRewardState({ refId, count }: DonateReward) {
  const { donateCount = 0, rewardDonate = [] } = GuildFeastProxy.re.getPlayerInfo() ?? {};
  const isTaken = rewardDonate.includes(refId);
  const isReached = donateCount >= count;
  return { given: donateCount, isTaken, isReached, order: isTaken ? 3 : isReached ? 1 : 2 };
}

export class GuildFeastDonateRewardItem extends GuildFeastDonateRewardItemUI {
  setData(row: DonateReward): void {
    const { given, isTaken, isReached } = donationRewardState(row);
    this.labTitle.text = row.title;
    this.labNum.text = StringUtil.format(Language.x136, given, row.count);
    this.labNum.color = isReached ? REACHED : SHORT;
    this.listItem.array = ItemUtils.design2itemList(row.reward);
    this.btnReceive.gray = isTaken || !isReached;
    this.labReceive.text = isTaken ? Language.Lang.l6 : Language.red8;
    this.btnReceive.clickHandler = () => {
      if (!isReached) gameHooks.showTips(Language.x137);
      else if (isTaken) gameHooks.showTips(Language.w177);
      else void submit(this.btnReceive, () => GuildFeastProxy.re.sendGuildFeastDonateCountReq(row.refId));
    };
  }
}
