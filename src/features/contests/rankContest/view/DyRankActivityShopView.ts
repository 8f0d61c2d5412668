import { ItemUtils } from '#data/item/ItemUtils';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { EFnId } from '#framework/enums/EFnId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { bindTabs } from '#kit/view/bindTabs';
import type { Pack, PackPrice } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { DyRankActivityShopViewUI } from '#ui/rankContest/DyRankActivityShopView';
import { compareGifts, type DyRankActivityGiftVO } from '../DyRankActivityGiftVO';
import { DyRankActivityProxy } from '../DyRankActivityProxy';
import type { DyRankActivityVO } from '../DyRankActivityVO';

/** Gift shop of a contest. Gifts can be bought only while the contest runs. */
export class DyRankActivityShopView extends activityPage(
  DyRankActivityShopViewUI,
  CmdEnumActivityType.RankActivity,
  EFnId.dyRankActivity,
)<DyRankActivityVO> {
  private tab = 0;

  protected override getActivityId(): string {
    return this.args.activityId;
  }

  protected override listens(): EventHandlers {
    const { DynamicRankActivityBuyInfo, DynamicRankActivityBuy, DynamicRankActivityBuyBc, ProductInfo } = CmdCode;
    const { ACTIVITY_KNOWN } = DynamicActivityNames;
    return onAny(
      [DynamicRankActivityBuyInfo, DynamicRankActivityBuy, DynamicRankActivityBuyBc, ProductInfo, ACTIVITY_KNOWN],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const { activityId, activityRef, giftTypeNameMap } = this.args;
    if (!bindActivity(this, activityId)) return;
    this.ui.imgBG.skin = PathUtil.getChallengeRankBgUrl(activityRef.resources);
    this.ui.lbName.text = activityRef.name;
    const tabs = [...giftTypeNameMap].sort(([a], [b]) => a - b);
    bindTabs(this.ui.listLabel, tabs, {
      label: ([, name]) => name,
      select: ([type]) => {
        this.tab = type;
        this.updateUI();
      },
    });
    void DyRankActivityProxy.re.sendRankActivityBuyInfo(activityId);
  }

  protected override updateUI(): void {
    const { activityId } = this.args;
    const record = DyRankActivityProxy.re.getDyRankActivityVO(activityId) ?? this.args;
    const isOpen = DynamicActivityProxy.re.activityIsOpenAndGoing(activityId);
    this.ui.listContent.array = record
      .getGiftBuyInfoByType(this.tab)
      .sort(compareGifts)
      .map((gift) => packOf(gift, isOpen));
  }
}

function packOf(gift: DyRankActivityGiftVO, isOpen: boolean): Pack {
  const { activityId, buyCount, ref } = gift;
  return {
    name: ref.name,
    rewards: ItemUtils.design2itemList(ref.reward),
    price: priceOf(gift),
    left: Math.max(0, ref.count - buyCount),
    most: ref.count,
    limit: Language.p872,
    ...(!isOpen && { locked: Language.p510 }),
    ...(gift.isExchange && { asks: 'howMany' }),
    buy: (count) => DyRankActivityProxy.re.sendRankActivityBuy(activityId, ref.refId, count),
  };
}

function priceOf({ isFree, isRecharge, ref }: DyRankActivityGiftVO): PackPrice {
  if (isFree) return 'free';
  if (!isRecharge) return { items: ItemUtils.design2itemList(ref.cost) };
  return { product: ref.productId, payType: CmdPayType.DynamicRankActivityType, refId: ref.refId };
}
