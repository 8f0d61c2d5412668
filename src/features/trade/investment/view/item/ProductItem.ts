import { RPMgr } from '#data/redpoint/RPMgr';
import { eState } from '#framework/enums/investment';
import { pushView, submit } from '#kit/view/tap';
import { ProductItemUI } from '#ui/investment/item/ProductItem';
import type { InvestmentInfoVO } from '../../InvestmentInfoVO';
import { InvestmentProxy } from '../../InvestmentProxy';
import { showProjectInfo } from '../face';

/** Finished project of the player, with a button that lists it on the market or claims its reward. */
export class ProductItem extends ProductItemUI {
  set dataSource(project: InvestmentInfoVO) {
    this.setData(project);
  }

  setData(project: InvestmentInfoVO): void {
    const { imgServer, imgGuild, imgFriend, boxTag, lbl, lblTip, btnCombine, btnReward } = this;
    const { baseInfo, endingInfo, uniqueId } = project;
    const isListed = baseInfo.state === eState.listing;
    showProjectInfo(this, baseInfo);
    imgServer.visible = endingInfo.worldFlag;
    imgGuild.visible = endingInfo.guildFlag;
    imgFriend.visible = endingInfo.Infos.length > 0;
    const isOffered = [imgServer, imgGuild, imgFriend].some(({ visible }) => visible);
    boxTag.visible = !isListed && isOffered;
    lbl.visible = !isListed && !isOffered;
    lblTip.visible = isListed;
    btnCombine.visible = !isListed;
    btnReward.visible = isListed;
    btnCombine.clickHandler = () => pushView(btnCombine, 'CombineDialog', [project]);
    btnReward.clickHandler = () => submit(btnReward, () => InvestmentProxy.re.sendInvestmentReward(uniqueId));
    RPMgr.setIcon(isListed, btnReward);
  }
}
