import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { call } from '#engine/Handler';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { bindKeySources } from '#features/activities/activity/view/bindKeySources';
import type { BoardCard } from '#features/draws/talaash/view/item/TalaashItem';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView } from '#kit/view/tap';
import { FlopMainViewUI } from '#ui/flop/FlopMainView';
import { canTurnCard, cardTurnCost, type Flop, FlopProxy, uselessTicket } from '../FlopProxy';
import { ANY_CARD, CARDS_PER_STAGE } from '../FlopRules';

/** Main view of the card game, with twenty cards. `args`: callback that runs when the cards are first shown. */
export class FlopMainView extends view(FlopMainViewUI, eOpenRefId.Flop, ActivityRecordPage) {
  protected readonly records = FlopProxy.re.records;
  private page: LotteryPage | null = null;
  private opened: (() => void) | undefined;
  /** Index of the tapped card; -1 after a tap on the button, which turns a random one. */
  private tappedCard = ANY_CARD;

  protected override begin({ activity }: Flop): void {
    const { ui } = this;
    const { activityId, activityLogo, activityName, extend } = activity;
    const [opened] = [this.args].flat();
    if (typeof opened === 'function') this.opened = opened;
    this.setTitle(activityName);
    // `activityLogo` is the scale of the figure. A larger figure grows downwards, so that the countdown never covers
    // its face. A smaller one keeps its feet in place.
    const growth = ui.boxFemale.height * ((Number(activityLogo) || 1) - 1);
    ui.boxFemale[growth > 0 ? 'bottom' : 'top'] -= growth;
    const { clothingRefIds = [] } = ClothingSuitRefMgr.it.getClothingSuitRefById(Number(extend)) ?? {};
    void ui.boxFemale.wear(clothingRefIds);
    this.setFemaleBg(clothingRefIds);
    bindKeySources(ui, this.records, { tasks: 'FlopTaskView', gifts: 'FlopGiftView', useless: uselessTicket });
    this.page = bindLotteryPage(ui, {
      cost: () => this.cost,
      isFree: () => false,
      closed: () => this.whyClosed,
      allows: () => this.cost.length > 0 && ItemUtils.checkAndShowConsumeEnough(this.cost),
      send: () => FlopProxy.re.sendFlopTakeReward(activityId, this.tappedCard),
      ended: () => this.updateUI(),
    });
    ui.listReward.tapHandler = ({ place, reward }: BoardCard) => {
      if (reward === undefined) void this.turn(place);
    };
    ui.imgPreReward.clickHandler = () => pushView(ui.imgPreReward, 'FlopPreRewardDialog');
    ui.imgOpenSuit.clickHandler = () => DressUtil.openDressSuitDetailView(Number(extend), this.mediatorName);
  }

  protected show(flop: Flop): void {
    const { ui } = this;
    const { activity, indexMap, rewards, stageId } = flop;
    const back = `ui/flop/back${stageId}.png`;
    ui.listReward.array = Array.from({ length: CARDS_PER_STAGE }, (_, place): BoardCard => {
      const refId = indexMap.get(place)?.refId;
      const row = rewards.find((one) => one.stageRefId === stageId && one.refId === refId);
      return { place, back, reward: row?.reward };
    });
    ui.lbStage.text = StringUtil.format(Language.flopStage, numberToChinese(stageId));
    this.page?.refresh();
    RPMgr.setIcon(!activity.isOver && canTurnCard(flop), ui.btnOne);
    call(this.opened);
    this.opened = undefined;
  }

  private get cost() {
    const flop = this.records.get();
    return flop ? cardTurnCost(flop) : [];
  }

  private async turn(place: number): Promise<void> {
    this.tappedCard = place;
    await this.page?.draw(1);
    this.tappedCard = ANY_CARD;
  }

  private get whyClosed(): string {
    const flop = this.records.get();
    if (flop?.activity.isOver) return Language.p510;
    return flop && flop.indexMap.size >= CARDS_PER_STAGE ? Language.y123 : '';
  }
}
