import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { FunctionOpenRefMgr, ResultCodeRefMgr } from '#data/ref/tables/CommonRefs';
import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import { ease } from '#engine/ease';
import type { Callback } from '#engine/Handler';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import { Markup, type TextLike } from '#engine/text/markup';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { type AlertArgs, CommonAlertDialog } from './dialog/CommonAlertDialog';
import type { BuySelectArgs } from './dialog/CommonBuySelectDialog';
import { CommonHelpDialog } from './dialog/CommonHelpDialog';
import { HtmlTextUtil } from './HtmlTextUtil';
import { kitHooks } from './hooks';
import { VipUnlockItem } from './item/VipUnlockItem';
import type { RewardOrigin } from './reward/ItemRewardDialog';
import { type Answer, showReward } from './reward/showReward';
import { TipsManager } from './tips/TipsManager';

const SLIDE_MS = 300;

/** How every view speaks to the player: tips, questions, rewards and help. */
export class UIHelper {
  /** Used up as they come: no reward shows them. */
  static readonly OVER_USE_ITEM_REFID: readonly number[] = [];

  // Tips

  /** A text, or a result code of the server. All further values stand together in "{0}". */
  static showTips(tip: TextLike, _colour?: string | null, ...values: readonly unknown[]): void {
    const text = typeof tip === 'number' ? Markup.ours(ResultCodeRefMgr.it.getResultCodeRefById(tip)!.tip) : tip;
    const shown = tip instanceof Markup ? tip : HtmlTextUtil.format(text, values.join(','));
    if (!shown.source) return;
    if (shown.source === Language.p160) ItemUtils.moneyNotEnough();
    TipsManager.instance.showTextTips(shown);
  }

  static showTopTips(text: TextLike): void {
    TipsManager.instance.showTextTopTips(text);
  }

  /** What she prayed for has just come true. */
  static showBlessLottery(title: string): void {
    UIHelper.showTopTips(title);
  }

  /** What rose or fell. */
  static showMoneyTips(name: string, before: number, after: number): void {
    TipsManager.instance.showTextMoneyTips(name, before, after);
  }

  static showRechargeTips(text: string): void {
    TipsManager.instance.showRechargeTips(text);
  }

  /** So much more, or less, of an item. */
  static showTipsReward(itemId: number, amount: number): void {
    const sign = amount < 0 ? '-' : '+';
    TipsManager.instance.showTextTips(`${ItemUtils.getItemName(itemId)} ${sign}${MathUtil.brief(Math.abs(amount))}`);
  }

  /** A tip for each item; "-" as the sign for what was paid. */
  static showTipsItemRewards(items: readonly ItemVO[], sign = '+'): void {
    for (const { itemRefId, count } of items) UIHelper.showTipsReward(itemRefId, sign === '-' ? -count : count);
  }

  // Rewards

  /** What the player received: new clothes, then everything, then red packets and gift codes. */
  static showRewardView(
    items: readonly ItemVO[],
    closed?: Callback | null,
    origin?: RewardOrigin | null,
    sort = true,
    text?: string,
    newClothes = true,
    queued = false,
  ): void {
    showReward(
      items.filter(({ itemRefId }) => !UIHelper.OVER_USE_ITEM_REFID.includes(itemRefId)),
      { closed, origin, sort, text, newClothes, queued },
    );
  }

  static showExtraRewardView(
    items: ItemVO[],
    text: string,
    extra: readonly ItemVO[],
    buy: Callback,
    buttonText: string,
    priceIcon: string,
    vipExp?: string,
  ): void {
    ViewMgr.it.push('ItemRewardExtraDialog', [items, buy, extra, text, buttonText, priceIcon, vipExp]);
  }

  /** What something would bring, and what has to be done for it. */
  static showRewardPreView(items: ItemVO[], condition: TextLike = ''): void {
    if (condition) ViewMgr.it.push('ItemPreviewDialog', [items, condition]);
    else ViewMgr.it.push('ItemPreviewCheckDialog', [items]);
  }

  // Questions

  static showConfirmView(content: TextLike, confirm: Callback, cancel?: Callback | null): void {
    ViewMgr.it.push(CommonAlertDialog, { content, confirm, cancel });
  }

  /** Can be confirmed only after some seconds. */
  static showCommonConfirmViewWithTimer(content: TextLike, confirm: Callback, seconds: number): void {
    ViewMgr.it.push('CommonTimerAlertDialog', { content, confirm, seconds });
  }

  static showCommonTipsView(content: TextLike, confirm?: Callback): void {
    ViewMgr.it.push(CommonAlertDialog, { content, confirm });
  }

  static showGameTipsDialog(question: AlertArgs): void {
    ViewMgr.it.push(CommonAlertDialog, question);
  }

  /** Whether to pay a price, as the design tables write it. */
  static showBuyPackConfirmView(question: string, price: string, confirm: Callback): void {
    ViewMgr.it.push('CommonBuyPackConfirmDialog', [question, price, confirm]);
  }

  /** More of a counted resource: by an item, or for diamonds. */
  static commonBuySelectDialog(counterId: number, itemId: number): void {
    ViewMgr.it.push('CommonBuySelectDialog', waysToMore(counterId, itemId));
  }

  /** Where there are advertisements, watching one is a third way. */
  static commonBuySelectAdDialog(counterId: number, itemId: number): void {
    kitHooks.buySelectAd(waysToMore(counterId, itemId));
  }

  // Controls

  /** Tells on a locked control which VIP level opens its function. */
  static addVipUnlockItem(node: Node, fnId: number, format = ''): VipUnlockItem {
    const badge = node.addChild(new VipUnlockItem());
    badge.strFormat = format;
    badge.dataSource = FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId);
    return badge;
  }

  static addMonthCardUnlockItem(node: Node, card: number, format = ''): VipUnlockItem {
    const badge = node.addChild(new VipUnlockItem());
    badge.strFormat = format;
    badge.monthCard = kitHooks.monthCard(card);
    return badge;
  }

  /** Slides a panel in from the left edge, up to so many points beside it. */
  static leftIn(panel: Node, x = 0): void {
    tween(panel, { x }, SLIDE_MS, { ease: ease.quadOut, replace: true });
  }

  static leftOut(panel: Node): void {
    tween(panel, { x: -panel.width }, SLIDE_MS, { ease: ease.quadIn, replace: true });
  }

  // Help

  /** The rules of a feature. */
  static showSysDescView(id: number, text?: Markup | null, title?: string): void {
    ViewMgr.it.push(CommonHelpDialog, [id, text, title]);
  }

  /** A text that can be read before the login. */
  static showPreDescView(id: number, text?: Markup | null, title?: string): void {
    ViewMgr.it.push(CommonHelpDialog, [id, text, title, true]);
  }

  /** Where an item can be got. The calling view closes when the player goes there. */
  static showItemGetWay(item: ItemVO, fromPage = ''): void {
    ItemUtils.showCommonItemDetail(item, { fromPage });
  }

  static showRechargeDiamondView(fnId: number = eOpenRefId.diamondsRecharge): void {
    kitHooks.showRecharge(fnId);
  }

  /** What a title stands for, whoever wears it. */
  static showPlayerTitle(titleId: number): void {
    const title = DesignationRefMgr.it.getDesignationRefById(titleId);
    if (title) UIHelper.showSysDescView(0, Markup.ours(title.desc), title.name);
  }
}

function waysToMore(counterId: number, itemId: number): BuySelectArgs {
  const { price, left } = kitHooks.nextPurchase(counterId);
  return [itemId, price ?? new ItemVO(), left, counterId];
}

/** The same as `showAnswerReward`, but only in a line for each item. */
export const tellAnswerReward = ({ rewards = [], reward = rewards }: Answer): void =>
  UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward));
