import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { celebrate } from '#kit/reward/celebrate';
import { flyToCounters } from '#kit/reward/flyToCounters';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import type { MessageBody } from '#protocol/message';
import type { CmdInvestmentListingTogetherRspMsg } from '#protocol/net';
import { SuccessDialogUI } from '#ui/investment/SuccessDialog';
import { InvestmentBaseInfoVO, InvestmentWorldInfoVO } from '../InvestmentInfoVO';
import { relationTo } from './item/RelationTag';

const TAGS = { friend: 'ui/investment/yf_29_1.png', guild: 'ui/investment/yf_29_2.png' };

/** Shows both projects of a successful joint market listing, and the player's rewards. */
export class SuccessDialog extends view(SuccessDialogUI, eOpenRefId.investor)<
  MessageBody<CmdInvestmentListingTogetherRspMsg>
> {
  protected override updateUI(): void {
    const { ui } = this;
    const { targetInfo, myInvestment, reward, specialReward, targetReward, extReward } = this.args;
    const partner = new InvestmentWorldInfoVO(targetInfo ?? {});
    const relation = relationTo(partner);
    const items = [reward, specialReward, targetReward, extReward].flatMap(ItemUtils.server2itemList);
    const extra = items.length - (extReward?.length ?? 0);
    ui.mine.show(new InvestmentBaseInfoVO(myInvestment), GlobalData.player.nickname);
    ui.theirs.show(partner.baseInfo, partner.nickname);
    ui.theirs.clickHandler = () => partner.robotRefId === 0 && FriendUtil.showPlayerDetailView(partner.playerId);
    ui.listReward.renderHandler = (box: ItemBox, index: number) => {
      // Mark the items that the player gets as a bonus for a joint market listing with a friend or guild member.
      if (index >= extra && relation && !box.vo?.privilege) box.imgTag.skin = TAGS[relation];
    };
    showRewardGrid(ui.listReward, items);
    celebrate(ui);
  }

  protected override onClose(): void {
    flyToCounters(this.ui.listReward.cells);
  }
}
