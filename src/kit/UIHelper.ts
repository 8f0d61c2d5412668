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
import { type RewardResponse, showReward } from './reward/showReward';
import { TipsManager } from './tips/TipsManager';

const SLIDE_MS = 300;

/** Functions that show tips, confirmation dialogs, rewards and help texts. */
export class UIHelper {
  /** Ids of items that the reward dialog never shows. Currently none. */
  static readonly OVER_USE_ITEM_REFID: readonly number[] = [];

  // Tips (short messages that disappear after a moment)

  /**
   * Shows a text, or the message for a result code of the server. The `values`, joined by commas, replace "{0}" in the
   * text.
   */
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

  /** Shows a tip when the player's daily fortune has brought extra income. `title` is the fortune's title. */
  static showBlessLottery(title: string): void {
    UIHelper.showTopTips(title);
  }

  /** Shows a tip with the change of an amount, such as the player's income. */
  static showMoneyTips(name: string, before: number, after: number): void {
    TipsManager.instance.showTextMoneyTips(name, before, after);
  }

  static showRechargeTips(text: string): void {
    TipsManager.instance.showRechargeTips(text);
  }

  /** Shows a tip that the player gained an item or, with a negative amount, lost it. */
  static showTipsReward(itemId: number, amount: number): void {
    const sign = amount < 0 ? '-' : '+';
    TipsManager.instance.showTextTips(`${ItemUtils.getItemName(itemId)} ${sign}${MathUtil.brief(Math.abs(amount))}`);
  }

  /** Shows a tip for each item that the player gained or, if `sign` is "-", spent. */
  static showTipsItemRewards(items: readonly ItemVO[], sign = '+'): void {
    for (const { itemRefId, count } of items) UIHelper.showTipsReward(itemRefId, sign === '-' ? -count : count);
  }

  // Dialogs that show rewards

  /** Shows received items in dialogs: first new clothes, then all items together, then red packets and gift codes. */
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

  /** Shows a preview of rewards. `condition` describes how to get the rewards. */
  static showRewardPreView(items: ItemVO[], condition: TextLike = ''): void {
    if (condition) ViewMgr.it.push('ItemPreviewDialog', [items, condition]);
    else ViewMgr.it.push('ItemPreviewCheckDialog', [items]);
  }

  // Dialogs that ask the player for a confirmation or a choice

  static showConfirmView(content: TextLike, confirm: Callback, cancel?: Callback | null): void {
    ViewMgr.it.push(CommonAlertDialog, { content, confirm, cancel });
  }

  /** Shows a confirmation dialog whose confirm button is disabled for the first `seconds`. */
  static showCommonConfirmViewWithTimer(content: TextLike, confirm: Callback, seconds: number): void {
    ViewMgr.it.push('CommonTimerAlertDialog', { content, confirm, seconds });
  }

  static showCommonTipsView(content: TextLike, confirm?: Callback): void {
    ViewMgr.it.push(CommonAlertDialog, { content, confirm });
  }

  static showGameTipsDialog(question: AlertArgs): void {
    ViewMgr.it.push(CommonAlertDialog, question);
  }

  /** Asks whether to pay a price. `price` has the format of the design tables: "type_id_count". */
  static showBuyPackConfirmView(question: string, price: string, confirm: Callback): void {
    ViewMgr.it.push('CommonBuyPackConfirmDialog', [question, price, confirm]);
  }

  /** Offers two ways to get more of the item `counterId`, such as investment attempts: use `itemId`, or pay. */
  static commonBuySelectDialog(counterId: number, itemId: number): void {
    ViewMgr.it.push('CommonBuySelectDialog', buySelectArgs(counterId, itemId));
  }

  /** Offers to get more of the item `counterId`: use `itemId`, pay or, if ads are available, watch a rewarded video. */
  static commonBuySelectAdDialog(counterId: number, itemId: number): void {
    kitHooks.buySelectAd(buySelectArgs(counterId, itemId));
  }

  // Badges and animations of controls

  /** Adds a badge to a locked control. The badge names the VIP level that unlocks the game feature `fnId`. */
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

  /** Slides a panel in from the left edge until its left side is at `x`. */
  static leftIn(panel: Node, x = 0): void {
    tween(panel, { x }, SLIDE_MS, { ease: ease.quadOut, replace: true });
  }

  static leftOut(panel: Node): void {
    tween(panel, { x: -panel.width }, SLIDE_MS, { ease: ease.quadIn, replace: true });
  }

  // Help texts and details

  /** Shows a help text: `text` or, without it, the text with this `id` in the design tables. */
  static showSysDescView(id: number, text?: Markup | null, title?: string): void {
    ViewMgr.it.push(CommonHelpDialog, [id, text, title]);
  }

  /** Shows a document that players can read before the login, such as the privacy policy. */
  static showPreDescView(id: number, text?: Markup | null, title?: string): void {
    ViewMgr.it.push(CommonHelpDialog, [id, text, title, true]);
  }

  /**
   * Shows an item's details and where to get the item. The view named `fromPage` closes when the player goes to one of
   * these places.
   */
  static showItemGetWay(item: ItemVO, fromPage = ''): void {
    ItemUtils.showCommonItemDetail(item, { fromPage });
  }

  static showRechargeDiamondView(fnId: number = eOpenRefId.diamondsRecharge): void {
    kitHooks.showRecharge(fnId);
  }

  /** Shows the description of an honorary title. */
  static showPlayerTitle(titleId: number): void {
    const title = DesignationRefMgr.it.getDesignationRefById(titleId);
    if (title) UIHelper.showSysDescView(0, Markup.ours(title.desc), title.name);
  }
}

function buySelectArgs(counterId: number, itemId: number): BuySelectArgs {
  const { price, left } = kitHooks.nextPurchase(counterId);
  return [itemId, price ?? new ItemVO(), left, counterId];
}

/** Shows a tip for each reward in the server's answer to a request. */
export const showAnswerRewardTips = ({ rewards = [], reward = rewards }: RewardResponse): void =>
  UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward));
