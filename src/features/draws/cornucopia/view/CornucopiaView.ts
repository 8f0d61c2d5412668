import { ItemUtils } from '#data/item/ItemUtils';
import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { findProductPrice, orderProduct } from '#kit/view/pack';
import { pushView, submit } from '#kit/view/tap';
import { CmdPayType } from '#protocol/net';
import { CornucopiaViewUI } from '#ui/cornucopia/CornucopiaView';
import { CornucopiaProxy, type TreasurePot } from '../CornucopiaProxy';
import { PotType } from '../tables';

const POT_PICTURES = 3;
const DIAMONDS_PER_YUAN = 10;

/** Treasure pot: shows the saved diamonds, and sells the right to take them out. */
export class CornucopiaView extends view(CornucopiaViewUI, eOpenRefId.Cornucopia, ActivityRecordPage) {
  static override readonly NAME: string = 'ComucopiaView';
  protected readonly records = CornucopiaProxy.re.records;

  protected override begin(pot: TreasurePot): void {
    const { btnBuy, btnGet, btnRecord } = this.ui;
    const { activityId } = pot.activity;
    btnBuy.clickHandler = () => void this.buy();
    btnGet.clickHandler = () => void this.take();
    btnRecord.clickHandler = () => {
      const { diamond = 0, totalCount = 0 } = this.records.get() ?? {};
      pushView(btnRecord, 'CornucopiaRecordView', [activityId, diamond, totalCount]);
    };
    CommonProxy.re.markDay(CommonName.Cornucopia);
  }

  protected show({ activity, config: [rules], diamond, isBuy }: TreasurePot): void {
    const { ui } = this;
    const { notActiveLimit = 0, productId = 0, ratio = 0, type = 0 } = rules ?? {};
    const offer = findProductPrice(productId);
    ui.btnBuy.visible = !isBuy;
    ui.btnGet.visible = isBuy;
    ui.btnBuy.gray = activity.closed !== '';
    ui.btnGet.gray = activity.closed !== '' && diamond <= 0;
    ui.lbHasSave.text = `${diamond}`;
    ui.lbLimitDiamond.text = isBuy ? '' : `/${notActiveLimit}`;
    ui.imgPot.skin = `ui/recharge/pot${Math.min(POT_PICTURES, Math.ceil((POT_PICTURES * diamond) / Math.max(1, notActiveLimit)))}.png`;
    ui.lbRule.text = type === PotType.charged ? Language.potByCharge : StringUtil.format(Language.potBySpending, ratio);
    // `offer` is null if the product isn't for sale: show the label without a price.
    ui.btnBuy.label = `${offer?.price ?? ''}${diamond > 0 ? Language.p200 : Language.p625}`;
    ui.lbExp.text = isBuy ? '' : (offer?.vip ?? '');
    const rate = offer ? Math.round(diamond / (DIAMONDS_PER_YUAN * offer.amount)) : 0;
    ui.rateBox.visible = !isBuy && rate >= 1;
    ui.lbRate.text = `${rate}${Language.p82}`;
    RPMgr.setIcon(diamond > 0 && (isBuy || !activity.closed), isBuy ? ui.btnGet : ui.btnBuy);
  }

  private async buy(): Promise<void> {
    const { activity, config: [rules] = [] } = this.records.get() ?? {};
    if (!rules) return;
    if (activity?.closed) gameHooks.showTips(activity.closed);
    else
      await orderProduct(this.ui.btnBuy, {
        product: rules.productId,
        payType: CmdPayType.treasurePot,
        refId: rules.refId,
      });
  }

  private async take(): Promise<void> {
    const pot = this.records.get();
    if (!pot) return;
    const { activityId, closed } = pot.activity;
    if (pot.diamond <= 0) {
      gameHooks.showTips(closed || Language.zz32);
      return;
    }
    const reward = await submit(this.ui.btnGet, () => CornucopiaProxy.re.sendTreasurePotGain(activityId));
    if (reward) UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward));
  }
}
