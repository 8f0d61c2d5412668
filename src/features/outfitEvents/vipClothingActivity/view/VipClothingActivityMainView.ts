import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { Markup } from '#engine/text/markup';
import { hasFreePack } from '#features/activities/activity/goodsRows';
import { normalizeGift } from '#features/activities/activity/RowRules';
import { ownedPiecesQuestion } from '#features/outfitEvents/clothingActivity/pieceRows';
import { showSuitPreview } from '#features/outfitEvents/clothingActivity/showSuitPreview';
import type { OutfitPieceRow } from '#features/outfitEvents/clothingActivity/view/item/OutfitPiece';
import { OutfitPage } from '#features/outfitEvents/clothingActivity/view/OutfitPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { flashCounter } from '#kit/counter/TitleResInfoItem';
import { UIHelper } from '#kit/UIHelper';
import { confirmCost } from '#kit/view/ask';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { VipClothingActivityMainViewUI } from '#ui/vipClothingActivity/VipClothingActivityMainView';
import {
  remainingVipOffers,
  uselessVipToken,
  VipClothingActivityProxy,
  type VipClothingRecord,
} from '../VipClothingActivityProxy';
import {
  parseVipDiscount,
  toVipClothingPiece,
  toVipClothingSuit,
  toVipClothingTask,
  withCurrentPrice,
} from '../VipClothingRules';

interface Goods {
  readonly price: string;
  readonly reward: string;
  readonly oldPrice: string;
  readonly vipPrice: string;
}

/** Main view of the outfit event with VIP prices. Shows one suit at a time, with its pieces and all prices. */
export class VipClothingActivityMainView extends view(
  VipClothingActivityMainViewUI,
  eOpenRefId.VipClothingActivity,
  OutfitPage,
) {
  protected readonly records = VipClothingActivityProxy.re.records;
  private suitIndex = 0;

  /** Also updates the view when the player's VIP level changes (`PlayerBc`), because prices depend on it. */
  protected override listens(): EventHandlers {
    return { ...super.listens(), ...onAny([CmdCode.PlayerBc], this.updateUI) };
  }

  protected override begin({ activity, suits }: VipClothingRecord): void {
    const { btnGift, btnList, btnNext, btnTask, btnTips } = this.ui;
    this.setTitle(activity.activityName);
    btnTips.clickHandler = () => UIHelper.showSysDescView(0, Markup.ours(activity.buttonIcon3));
    btnList.clickHandler = () => pushView(btnList, 'VipClothingActivityExchangeDialog');
    btnGift.clickHandler = () => pushView(btnGift, 'VipClothingActivityGiftDialog');
    btnTask.clickHandler = () => pushView(btnTask, 'VipClothingActivityTaskDialog');
    btnNext.visible = suits.length > 1;
    btnNext.clickHandler = () => {
      this.suitIndex = (this.suitIndex + 1) % suits.length;
      this.updateUI();
      this.ui.listPiece.scrollTo(0);
    };
  }

  protected override look(suit: number): void {
    showSuitPreview(this.ui.boxCharacter, suit, this.ui.imgGround);
  }

  protected override show(record: VipClothingRecord): void {
    const { btnExchange, btnGift, btnTask, cost, lbDesc, lbOther, listPiece } = this.ui;
    const { activity, gifts, giftInfo, pieces, quests, taskInfo } = record;
    const { re } = VipClothingActivityProxy;
    const { activityId, description, endTime, startTime } = activity;
    lbDesc.text = `${formatDateRange(startTime, endTime)} ${description}`;
    const terms = parseVipDiscount(activity.buttonIcon2);
    const { vipLevel } = GlobalData.player;
    const useless = uselessVipToken(record);
    RPMgr.setIcon(taskInfo.calls(quests.map(toVipClothingTask), useless), btnTask);
    RPMgr.setIcon(hasFreePack(gifts.map(normalizeGift), { count: giftInfo.of, useless }), btnGift);
    const row = record.suits[this.suitIndex];
    if (!row) return;
    const suit = withCurrentPrice(toVipClothingSuit(row), vipLevel, terms);
    this.wear(suit.refId, suit.scale);
    const left = remainingVipOffers(record);
    const isSold = !left.suits.includes(row);
    cost.show(ItemUtils.design2itemList(suit.price)[0]!);
    lbOther.text = comparisonPrice(suit, terms.level);
    btnExchange.label = isSold ? Language.exchanged : Language.exchangeSuit;
    btnExchange.disabled = isSold;
    btnExchange.clickHandler = () =>
      this.confirmExchange(btnExchange, suit, () => re.sendVipClothingExchangeSuit(activityId, suit.refId));
    listPiece.array = pieces
      .filter(({ suitId }) => suitId === suit.refId)
      .map((one): OutfitPieceRow => {
        const piece = withCurrentPrice(toVipClothingPiece(one, terms), vipLevel, terms);
        return {
          piece: ItemUtils.design2itemList(piece.reward)[0]!,
          price: ItemUtils.design2itemList(piece.price)[0]!,
          note: comparisonPrice(piece, terms.level),
          state: left.pieces.includes(one) ? 'open' : 'done',
          get: (button) =>
            this.confirmExchange(button, piece, () => re.sendVipClothingActivityExchange(activityId, piece.refId, 1)),
        };
      });
  }

  /**
   * Exchanges tokens for a piece or a suit after the player has confirmed. If the player has too few tokens, opens the
   * list of tasks that bring some.
   */
  private async confirmExchange(button: Node, goods: Goods, send: () => Promise<unknown>): Promise<void> {
    const cost = ItemUtils.design2itemList(goods.price);
    if (!ItemUtils.isCostEnough(cost)) {
      gameHooks.showTips(`${cost[0]!.itemName}${Language.p16}`);
      flashCounter(cost[0]!.itemRefId);
      pushView(button, 'VipClothingActivityTaskDialog');
      return;
    }
    const name = ItemUtils.design2itemList(goods.reward)[0]!.itemName;
    const question = ownedPiecesQuestion(goods) || StringUtil.format(Language.exchangeThis, name);
    if (await confirmCost(cost, question)) await submit(button, send);
  }
}

/** Formats the price that is shown for comparison: the full price for VIP players, the VIP price for all others. */
function comparisonPrice({ oldPrice, price, vipPrice }: Goods, level: number): string {
  const [other] = ItemUtils.design2itemList(price === vipPrice ? oldPrice : vipPrice);
  const words = price === vipPrice ? Language.y194 : StringUtil.format(Language.vipPrice, level);
  return `${words}${other!.count}`;
}
