import { RPMgr } from '#data/redpoint/RPMgr';
import { Markup } from '#engine/text/markup';
import { whilePlaying } from '#features/activities/activity/view/whilePlaying';
import { exchangeCounter } from '#features/outfitEvents/clothingActivity/exchangeCounter';
import { bindSuitButton, pieceRows } from '#features/outfitEvents/clothingActivity/pieceRows';
import type { OutfitPieceRow } from '#features/outfitEvents/clothingActivity/view/item/OutfitPiece';
import { OutfitPage } from '#features/outfitEvents/clothingActivity/view/OutfitPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { CmdRankType } from '#protocol/net';
import { NormalClothingMainViewUI } from '#ui/normalClothing/NormalClothingMainView';
import { normalClothingBadgePath } from '../badges';
import { type NormalClothing, NormalClothingProxy } from '../NormalClothingProxy';
import { ExchangeCategory, nextPiece, toNormalClothingExchange } from '../NormalClothingRules';

/** Main view of an outfit event. The player exchanges tokens for a whole suit, or for its pieces in a fixed order. */
export class NormalClothingMainView extends view(NormalClothingMainViewUI, eOpenRefId.NormalClothing, OutfitPage)<
  string | undefined
> {
  protected readonly records = NormalClothingProxy.re.records;
  /** Index of the piece of the suit that the player can get next. */
  private nextIndex = 0;

  /** Uses the first running event if the view was opened without an activity id. */
  protected override getActivityId(): string {
    return this.args || (this.records.ids[0] ?? '');
  }

  protected override begin(record: NormalClothing): void {
    const { btnGift, btnRank, btnRankReward, btnShop, btnTask, btnTips, imgGround, imgUse, lbDesc } = this.ui;
    const { activityId, activityName } = record.activity;
    const [words] = record.config;
    this.setTitle(activityName);
    lbDesc.text = [words?.desc1, words?.desc2].filter(Boolean).join('\n');
    if (words?.bg) imgGround.skin = PathUtil.getBgJpg(words.bg);
    btnGift.clickHandler = whilePlaying(record, () => pushView(btnGift, 'NormalClothingGiftDialog', activityId));
    // Boxes and tasks stay available after the play phase: the player can still open boxes and claim rewards.
    imgUse.clickHandler = () => pushView(imgUse, 'NormalClothingUseDialog', activityId);
    btnTask.clickHandler = () => pushView(btnTask, 'NormalClothingTaskDialog', activityId);
    btnShop.clickHandler = () => {
      pushView(btnShop, 'NormalClothingShopDialog', activityId);
      this.records.keep(activityId, { isShopSeen: true });
    };
    btnRank.clickHandler = () =>
      pushView(btnRank, 'RankActivityDialog', [CmdRankType.normalClothingActivity, record.activity.endTime]);
    btnRankReward.clickHandler = () => pushView(btnRankReward, 'NormalClothingRankDialog', activityId);
    btnTips.clickHandler = () => UIHelper.showSysDescView(0, Markup.ours(words?.systemDesc ?? ''));
    const wearers = { task: btnTask, use: imgUse, gift: btnGift, shop: btnShop, rank: btnRankReward };
    for (const [step, button] of Object.entries(wearers))
      RPMgr.setNode(button, normalClothingBadgePath(activityId, step));
    this.wear(words?.suitRefId ?? 0);
  }

  protected override show({ activity: { activityId }, exchangeItem, exchanges }: NormalClothing): void {
    const buy = (refId: number, count: number): Promise<void> =>
      NormalClothingProxy.re.requestNormalClothingExchange(activityId, refId, count);
    const goods = exchanges.map(toNormalClothingExchange);
    const at = (place: ExchangeCategory) => goods.filter((row) => row.place === place);
    const count = exchangeCounter(goods, exchangeItem.of);
    const pieces = at(ExchangeCategory.piece);
    const next = pieces.indexOf(nextPiece(pieces, count)!);
    this.ui.listPiece.array = pieceRows(pieces, { count, buy }).map(
      (row, index): OutfitPieceRow => (row.state === 'open' && index !== next ? { ...row, state: 'locked' } : row),
    );
    if (next !== this.nextIndex) this.ui.listPiece.scrollTo(next);
    this.nextIndex = next;
    bindSuitButton(this.ui, at(ExchangeCategory.suit)[0], { count, buy });
  }
}
