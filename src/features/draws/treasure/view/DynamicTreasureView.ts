import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getConstantRefValue } from '#data/ref/constants';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { offerMissingItems } from '#kit/view/ask';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView, submit } from '#kit/view/tap';
import { TreasureCostType } from '#protocol/net';
import { TreasureViewUI } from '#ui/treasure/TreasureView';
import { dynamicTreasureCtrl } from '../badges';
import {
  DynamicTreasureProxy,
  getDailyTaskListByRound,
  hasFreeTreasureDraw,
  type Treasure,
} from '../DynamicTreasureProxy';
import { MAX_TICKETS_PER_PURCHASE } from '../tables';

const { FreeTreasure, OnceTreasure, TenTreasure } = TreasureCostType;
/** Speed factor of the wheel's animation. With this value, the wheel stops after about a second. */
const WHEEL_SPEED = 3;

const firstReward = (reward: string | undefined): ItemVO | undefined => ItemUtils.design2itemList(reward)[0];

/** Lottery wheel, a tab of the welfare dialog. */
export class DynamicTreasureView extends view(TreasureViewUI, eOpenRefId.DynamicTreasure, ActivityRecordPage) {
  static override readonly NAME: string = 'DynamicTreasureView';
  protected readonly records = DynamicTreasureProxy.re.records;
  private page: LotteryPage | null = null;
  private activityId = '';

  protected override begin({ activity, prizes }: Treasure): void {
    const { btnReward, btnOne, wheel } = this.ui;
    const { re } = DynamicTreasureProxy;
    const { activityId } = activity;
    this.activityId = activityId;
    let slot = 0;
    const slots = prizes
      .flatMap(({ index, reward, specialTimes }) => {
        const prize = firstReward(reward);
        return prize ? { index, prize, isRare: specialTimes > 0 } : [];
      })
      .sort((a, b) => a.index - b.index);
    wheel.show(
      slots.map(({ prize }) => prize),
      slots.flatMap(({ prize, isRare }) => (isRare ? prize : [])),
    );
    this.page = bindLotteryPage(this.ui, {
      cost: (times) => this.costOf(times),
      isFree: () => this.isFree,
      freeAt: () => this.records.get()?.freeFrom ?? 0,
      closed: () => (this.records.get()?.activity.isOver ? Language.p510 : ''),
      allows: (times) => this.canDraw(times),
      send: async (times) => {
        const kind = times > 1 ? TenTreasure : this.isFree ? FreeTreasure : OnceTreasure;
        const answer = await re.sendDynamicTreasure(activityId, kind);
        slot = slots.findIndex(({ index }) => index === answer.index);
        return answer.won;
      },
      play: () => wheel.turnTo(slot, WHEEL_SPEED),
      skip: {
        get: () => !this.records.get()?.animateOpen,
        set: (isOn) => re.sendDynamicTreasureAnimateButton(activityId, !isOn),
      },
      endsWithView: true,
      ended: () => {
        wheel.slot = slot;
        this.records.ask(activityId);
      },
    });
    btnReward.clickHandler = () => {
      // Don't open a dialog during a draw: it would hide where the wheel stops.
      if (!btnOne.disabled) pushView(btnReward, 'DynamicTreasureDailyReward');
    };
    RPMgr.setNode(btnOne, dynamicTreasureCtrl.path('Free'));
    RPMgr.setNode(btnReward, dynamicTreasureCtrl.path('Reward'));
    void re.sendDynamicTreasureEnter(activityId);
  }

  protected show(treasure: Treasure): void {
    const { btnOne, lbLimited, lbNone, lbProgress, listWins, tickSkip } = this.ui;
    const limited = treasure.prizes.filter(({ specialTimes }) => specialTimes > 0);
    const left = limited.map(({ index, reward, specialTimes }) => {
      return `${firstReward(reward)?.itemName ?? ''}×${treasure.indexInfo.get(index)?.count ?? specialTimes}`;
    });
    lbLimited.text = left.length > 0 ? StringUtil.format(Language.prizesLeft, left.join('　')) : '';
    const [next] = getDailyTaskListByRound(treasure);
    // Update the list of recent wins only after the wheel has stopped, because the server announces the player's own
    // win earlier.
    if (!btnOne.disabled) {
      listWins.array = treasure.wins;
      lbNone.visible = treasure.wins.length === 0;
    }
    lbProgress.text = next ? `${treasure.countDaily}/${next.number}` : '';
    tickSkip.refresh();
    this.page?.refresh();
  }

  private get isFree(): boolean {
    const treasure = this.records.get();
    return !!treasure?.isKnown && hasFreeTreasureDraw(treasure);
  }

  private costOf(times: number): readonly ItemVO[] {
    const costs = this.records.get()?.costs.find(({ refId }) => refId === 1);
    return ItemUtils.design2itemList(times > 1 ? costs?.tenCost : costs?.onceCost).slice(0, 1);
  }

  /** Whether the player has enough tickets. If not, offers to buy the missing ones. */
  private canDraw(times: number): boolean {
    // Wait for the server's data before the player can pay: the next draw may be free.
    if (!this.records.get()?.isKnown) return false;
    const cost = this.costOf(times);
    const isEnough = cost.length > 0 && ItemUtils.isCostEnough(cost);
    if (!isEnough && cost[0]) void this.offer(cost[0]);
    return isEnough;
  }

  private async offer(cost: ItemVO): Promise<void> {
    const price = firstReward(getConstantRefValue('treasureBuyCost'));
    // Notify features that offer gift packs for missing items.
    EventCenter.event(NotifyName.ITEM_NOT_ENOUGH, cost.itemRefId);
    const count = price ? await offerMissingItems(cost, price, MAX_TICKETS_PER_PURCHASE) : 0;
    if (count > 0)
      await submit(this.ui.btnOne, () => DynamicTreasureProxy.re.sendDynamicTreasureBuy(this.activityId, count));
  }

  protected override onClose(): void {
    if (!this.activityId) return;
    void DynamicTreasureProxy.re.sendDynamicTreasureExit(this.activityId);
    // The draw counts even if the player leaves before the wheel stops: reload the data.
    if (this.ui.btnOne.disabled) this.records.ask(this.activityId);
  }
}
