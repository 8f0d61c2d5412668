import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Markup } from '#engine/text/markup';
import { drawCost } from '#features/activities/activity/DrawRules';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ToggleSetting } from '#kit/cell/TickBox';
import { confirmDraw } from '#kit/dialog/PetLotteryConfirmView';
import { UIHelper } from '#kit/UIHelper';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView } from '#kit/view/tap';
import { DynamicLotteryTimes } from '#protocol/net';
import { ClothesShowMainUI } from '#ui/clothesShow/ClothesShowMain';
import { RPClothesShowCtrl } from '../badges';
import { type ClothesShow, ClothesShowProxy } from '../ClothesShowProxy';

const parseFirstItem = (reward: string | undefined): ItemVO | undefined => ItemUtils.design2itemList(reward)[0];

/** Main view of the clothes show: a lottery wheel around a figure that wears the activity's suit. */
export class ClothesShowMain extends view(ClothesShowMainUI, eOpenRefId.ClothesShow, ActivityRecordPage) {
  protected readonly records = ClothesShowProxy.re.records;
  private page: LotteryPage | null = null;
  /**
   * Whether the wheel is turning. The view doesn't update the list of winners then, since it would reveal the prize.
   */
  private isTurning = false;

  protected override begin(record: ClothesShow): void {
    const { btnGain, btnShop, btnTips, boxPreview, lblDesc, viewRes, viewRes1, wheel } = this.ui;
    const { activityId, activityName, buttonIcon3, description } = record.activity;
    const { activityLogo: size = 1, extJsons: suit = 0, lotteryItem = 0 } = record.config[0] ?? {};
    this.setTitle(activityName);
    lblDesc.text = description;
    viewRes.dataSource = eCURRENCY_INITIAL_TYPE.DIAMONDS;
    viewRes1.dataSource = lotteryItem;
    wheel.boxHub.visible = false;
    boxPreview.scale(size || 1);
    DressHelper.putModelWithSuit(boxPreview, suit);
    this.page = bindLotteryPage(this.ui, {
      cost: (times) => costOf(record, times),
      isFree: () => ClothesShowProxy.re.isFree(),
      closed: () => (record.activity.isOver ? Language.p510 : ''),
      // Wait for the server's data before the player can pay: the next draw may be free.
      allows: (times) => record.isKnown && ItemUtils.checkAndShowConsumeEnough(costOf(record, times)),
      send: (times) => this.draw(record, times),
      play: ([won]) => wheel.turnTo(findPrizeIndex(record, won)),
      skip: createSkipSetting(),
      ended: () => {
        this.isTurning = false;
        this.updateUI();
      },
    });
    boxPreview.clickHandler = () => DressUtil.openDressSuitDetailView(suit, this.mediatorName);
    btnShop.clickHandler = () => pushView(btnShop, 'ClothesShowExchange');
    btnGain.clickHandler = () => pushView(btnGain, 'ClothesShowGain');
    btnTips.clickHandler = () => UIHelper.showSysDescView(0, Markup.ours(buttonIcon3));
    RPMgr.setNode(btnGain, RPClothesShowCtrl.path('btnGain'));
    this.records.keep(activityId, { isSeen: true });
  }

  protected override show(record: ClothesShow): void {
    const { lblScore, list, wheel } = this.ui;
    lblScore.text = StringUtil.format(Language.m4, record.playerInfo?.curScore ?? 0);
    if (this.isTurning) return;
    list.array = record.records;
    list.scrollTo(record.records.length - 1);
    const slots = listWheelPrizes(record);
    wheel.show(
      slots.map(({ prize }) => prize),
      slots.flatMap(({ prize, isGrand }) => (isGrand ? prize : [])),
    );
    this.page?.refresh();
  }

  private async draw(record: ClothesShow, times: number): Promise<ItemVO[]> {
    const { re } = ClothesShowProxy;
    const isFree = times === 1 && re.isFree();
    const cost = costOf(record, times);
    const isShort = cost.some(({ itemRefId }) => itemRefId !== record.config[0]?.lotteryItem);
    if (!isFree && isShort && !(await confirmDraw(cost, Language.m5))) return [];
    this.isTurning = true;
    const { ONE_TIMES, TEN_TIMES } = DynamicLotteryTimes;
    const kind = times === 1 ? ONE_TIMES : TEN_TIMES;
    const { reward } = await re.sendClothesShowLottery(record.activity.activityId, kind);
    return ItemUtils.server2itemList(reward);
  }
}

/** Prizes in the order in which the wheel shows them. */
const listWheelPrizes = ({ lottery }: ClothesShow) =>
  ClothesShowProxy.re.getDisplayIds().flatMap((id) => {
    const row = lottery.find(({ refId }) => refId === id);
    const prize = parseFirstItem(row?.reward);
    return row && prize ? { prize, isGrand: row.isBigReward > 0 } : [];
  });

/** Index of the prize at which the wheel stops. After a tenfold draw, this is the first of the ten prizes. */
function findPrizeIndex(record: ClothesShow, won: ItemVO | undefined): number {
  const slot = listWheelPrizes(record).findIndex(({ prize }) => prize.itemRefId === won?.itemRefId);
  return Math.max(0, slot);
}

/** Cost of `times` draws: the tickets that the player owns, and the price of the missing tickets. */
function costOf({ config: [rules] }: ClothesShow, times: number): ItemVO[] {
  const price = parseFirstItem(rules?.unitPrice);
  if (!rules || !price) return [];
  const { itemRefId: id, count } = price;
  const tickets = ItemUtils.getResItemNum(rules.lotteryItem);
  return ItemUtils.goods2itemList(drawCost(rules.lotteryItem, { id, count }, tickets, times)).reverse();
}

/** Setting to skip the wheel's animation. It isn't saved, so the animation is on again when the view reopens. */
function createSkipSetting(): ToggleSetting {
  let isOn = false;
  return {
    get: () => isOn,
    set: (on) => {
      isOn = on;
    },
  };
}
