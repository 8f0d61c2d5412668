import { RPMgr } from '#data/redpoint/RPMgr';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ItemBox } from '#kit/item/ItemBox';
import { pushView, submit } from '#kit/view/tap';
import { GrowFundItemUI } from '#ui/growFund/item/GrowFundItem';
import type { GrowFundItemVO } from '../../GrowFundItemVO';
import { GrowFundProxy } from '../../GrowFundProxy';
import { FundRowState } from '../../GrowFundRules';
import { GrowFundUtil } from '../GrowFundUtil';

const { notBought, taken, freeTaken } = FundRowState;

/** List cell for a goal of a growth fund, with the free and the paid rewards. */
export class GrowFundItem extends GrowFundItemUI {
  set dataSource(row: GrowFundItemVO) {
    this.setData(row);
  }

  setData(row: GrowFundItemVO): void {
    const { state, canReceive, isReached } = row;
    const { j2, j3 } = Language.Lang;
    this.lbTitle.text = row.getTitle();
    this.lbLv.text = row.getLvDesc();
    this.listItem.renderHandler = (box: ItemBox) => box.showGive(state === taken);
    this.listItem.array = row.getReward();
    this.comFree.setData(row.getFreeReward());
    this.boxMaskGot.visible = row.isFreeRewardGot;
    this.imgReceive.visible = state === taken;
    this.btnReceive.visible = state !== taken;
    this.btnReceive.disabled = !isReached;
    this.btnReceive.skin = `ui/kit/small${canReceive ? 'Gold' : 'Violet'}.png`;
    this.btnReceive.label = state === freeTaken ? j2 : j3;
    RPMgr.setIcon(canReceive, this.btnReceive);
    this.btnReceive.clickHandler = () => this.act(row);
  }

  private act(row: GrowFundItemVO): void {
    const { btnReceive } = this;
    const activityId = row.getActivityId();
    const buy = (): void => void GrowFundUtil.growthFundBuy(activityId, btnReceive);
    if (row.state === notBought) gameHooks.showTips(Language.p436);
    else if (row.state === freeTaken) pushView(btnReceive, 'GrowFundInvestView', [activityId, buy]);
    else void submit(btnReceive, () => GrowFundProxy.re.sendDynamicGrowFundReward(activityId, row.getRefId()));
  }
}
