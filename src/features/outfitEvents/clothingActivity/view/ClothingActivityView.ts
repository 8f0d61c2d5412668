import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { type Callback, call } from '#engine/Handler';
import type { PurchaseHandlers } from '#features/activities/activity/goodsRows';
import { whilePlaying } from '#features/activities/activity/view/whilePlaying';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdRankType } from '#protocol/net';
import { ClothingActivityViewUI } from '#ui/clothingActivity/ClothingActivityView';
import { clothingRankBadge, dyClothingActivityCtrl } from '../badges';
import { type ClothingActivity, ClothingActivityProxy } from '../ClothingActivityProxy';
import { isSuitExchange, toClothingExchange } from '../ClothingActivityRules';
import { exchangeCounter } from '../exchangeCounter';
import { bindSuitButton, pieceRows } from '../pieceRows';
import { OutfitPage } from './OutfitPage';

/** Main view of an outfit event. The player exchanges tokens for the whole outfit or for single pieces. */
export class ClothingActivityView extends view(ClothingActivityViewUI, eOpenRefId.CLOTHING_ACTIVITY1, OutfitPage)<
  readonly [shown?: Callback] | undefined
> {
  protected readonly records = ClothingActivityProxy.re.records;
  /** Callback from the view's arguments. Called once, when the view first shows its content. */
  private onShown: Callback | undefined;

  protected override begin(record: ClothingActivity): void {
    const { activity } = record;
    const { btnExchange, btnExchangePreview, btnRank, btnReward, imgRank, lbDesc } = this.ui;
    this.onShown = this.args?.[0];
    this.setTitle(activity.activityName);
    lbDesc.text = activity.headTitleDesc;
    btnReward.clickHandler = whilePlaying(record, () => pushView(btnReward, 'ClothingActivityShopDialog'));
    btnExchangePreview.clickHandler = () => {
      pushView(btnExchangePreview, 'ClothingActivityExchangeDialog');
      this.records.keep(activity.activityId, { firstExchangeRedPoint: true });
    };
    btnRank.clickHandler = () => pushView(btnRank, 'ClothingActivityRankDialog');
    imgRank.clickHandler = () =>
      pushView(imgRank, 'RankActivityDialog', [CmdRankType.clothingActivity, record.activity.endTime]);
    RPMgr.setNode(btnReward, dyClothingActivityCtrl.path('shop'));
    RPMgr.setNode(btnExchangePreview, dyClothingActivityCtrl.path('btnExchange'));
    RPMgr.setNode(btnExchange, dyClothingActivityCtrl.path('btnExchangeClothing'));
    RPMgr.setNode(btnRank, clothingRankBadge.path);
  }

  protected override show({ activity: { activityId }, exchangeItem, exchanges }: ClothingActivity): void {
    const goods = exchanges.map(toClothingExchange);
    const deal: PurchaseHandlers = {
      count: exchangeCounter(goods, exchangeItem.of),
      buy: (refId, count) => ClothingActivityProxy.re.sendClothingActivityExchange(activityId, refId, count),
    };
    const suit = exchanges.filter(isSuitExchange).map(toClothingExchange)[0];
    if (suit) this.wear(DressUtil.getSuitIdByItemId(ItemUtils.design2itemList(suit.reward)[0]!.itemRefId));
    bindSuitButton(this.ui, suit, deal);
    this.ui.listPiece.array = pieceRows(exchanges.filter((row) => !isSuitExchange(row)).map(toClothingExchange), deal);
    call(this.onShown);
    this.onShown = undefined;
  }
}
