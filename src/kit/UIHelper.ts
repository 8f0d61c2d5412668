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

/** Shortcuts for views: shows tips, questions, rewards and help. */
export class UIHelper {
  /** Ids of items that the reward dialog never shows. */
  static readonly OVER_USE_ITEM_REFID: readonly number[] = [];

  // Tips

  /** Shows a text or the message of a server result code. All `values` together, joined by commas, replace "{0}". */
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

  /** Shows the title of the blessing that has just become active. */
  static showBlessLottery(title: string): void {
    UIHelper.showTopTips(title);
  }

  /** Shows by how much an amount rose or fell. */
  static showMoneyTips(name: string, before: number, after: number): void {
    TipsManager.instance.showTextMoneyTips(name, before, after);
  }

  static showRechargeTips(text: string): void {
    TipsManager.instance.showRechargeTips(text);
  }

  /** Shows that an item was gained or, with a negative amount, lost. */
  static showTipsReward(itemId: number, amount: number): void {
    const sign = amount < 0 ? '-' : '+';
    TipsManager.instance.showTextTips(`${ItemUtils.getItemName(itemId)} ${sign}${MathUtil.brief(Math.abs(amount))}`);
  }

  /** Shows a tip for each item. `sign` "-" shows the items as spent. */
  static showTipsItemRewards(items: readonly ItemVO[], sign = '+'): void {
    for (const { itemRefId, count } of items) UIHelper.showTipsReward(itemRefId, sign === '-' ? -count : count);
  }

  // Rewards

  /** Shows received items: new clothes first, then all items in one dialog, then red packets and gift codes. */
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

  /** Previews rewards. `condition` describes how to get them. */
  static showRewardPreView(items: ItemVO[], condition: TextLike = ''): void {
    if (condition) ViewMgr.it.push('ItemPreviewDialog', [items, condition]);
    else ViewMgr.it.push('ItemPreviewCheckDialog', [items]);
  }

  // Confirmation dialogs

  static showConfirmView(content: TextLike, confirm: Callback, cancel?: Callback | null): void {
    ViewMgr.it.push(CommonAlertDialog, { content, confirm, cancel });
  }

  /** The confirm button is disabled for the first seconds. */
  static showCommonConfirmViewWithTimer(content: TextLike, confirm: Callback, seconds: number): void {
    ViewMgr.it.push('CommonTimerAlertDialog', { content, confirm, seconds });
  }

  static showCommonTipsView(content: TextLike, confirm?: Callback): void {
    ViewMgr.it.push(CommonAlertDialog, { content, confirm });
  }

  static showGameTipsDialog(question: AlertArgs): void {
    ViewMgr.it.push(CommonAlertDialog, question);
  }

  /** Asks whether to pay a price. `price` is a cost text of the design tables: "type_id_count". */
  static showBuyPackConfirmView(question: string, price: string, confirm: Callback): void {
    ViewMgr.it.push('CommonBuyPackConfirmDialog', [question, price, confirm]);
  }

  /** Offers more of a counted resource: for an item or for diamonds. */
  static commonBuySelectDialog(counterId: number, itemId: number): void {
    ViewMgr.it.push('CommonBuySelectDialog', buySelectArgs(counterId, itemId));
  }

  /** Like `commonBuySelectDialog`, but also offers a rewarded video where ads are available. */
  static commonBuySelectAdDialog(counterId: number, itemId: number): void {
    kitHooks.buySelectAd(buySelectArgs(counterId, itemId));
  }

  // Controls

  /** Adds a badge to a locked control that names the VIP level that unlocks its function. */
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

  // Help

  /** Shows the rules of a feature. */
  static showSysDescView(id: number, text?: Markup | null, title?: string): void {
    ViewMgr.it.push(CommonHelpDialog, [id, text, title]);
  }

  /** Shows a document that is available before the login. */
  static showPreDescView(id: number, text?: Markup | null, title?: string): void {
    ViewMgr.it.push(CommonHelpDialog, [id, text, title, true]);
  }

  /** Shows an item's details and where to get it. `fromPage` is the view to close when the player goes there. */
  static showItemGetWay(item: ItemVO, fromPage = ''): void {
    ItemUtils.showCommonItemDetail(item, { fromPage });
  }

  static showRechargeDiamondView(fnId: number = eOpenRefId.diamondsRecharge): void {
    kitHooks.showRecharge(fnId);
  }

  /** Explains the honorary title of any player. */
  static showPlayerTitle(titleId: number): void {
    const title = DesignationRefMgr.it.getDesignationRefById(titleId);
    if (title) UIHelper.showSysDescView(0, Markup.ours(title.desc), title.name);
  }
}

function buySelectArgs(counterId: number, itemId: number): BuySelectArgs {
  const { price, left } = kitHooks.nextPurchase(counterId);
  return [itemId, price ?? new ItemVO(), left, counterId];
}

/** Like `showAnswerReward`, but shows a tip for each item in place of a dialog. */
export const showAnswerRewardTips = ({ rewards = [], reward = rewards }: RewardResponse): void =>
  UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward));
