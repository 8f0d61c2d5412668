import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Image } from '#engine/ui/Image';
import type { List } from '#engine/ui/List';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { bindKeySources } from '#features/activities/activity/view/bindKeySources';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { CmdCode } from '#protocol/codes';
import { GlazedPagodaViewUI } from '#ui/glazedPagoda/GlazedPagodaView';
import {
  GlazedPagodaProxy,
  getRewardRefsByLayer,
  hasAllPagodaRewards,
  type Pagoda,
  uselessBell,
} from '../GlazedPagodaProxy';
import { rollSteps } from '../rollSteps';
import type { GlazedPagodaRewardItem, PagodaReward } from './item/GlazedPagodaRewardItem';

const { GLAZED_PAGODA_AUTO } = TEMP_DATA_KEY;
/** Number of rewards that fit on a storey at full size. More are scaled down. */
const FULL_SIZE_REWARDS = 6;

interface Storey {
  readonly image: Image;
  readonly list: List<PagodaReward, GlazedPagodaRewardItem>;
}

/** Pagoda lottery with six storeys of rewards. Bells pay for the draws. */
export class GlazedPagodaView extends view(GlazedPagodaViewUI, eOpenRefId.GlazedPagoda, ActivityRecordPage) {
  protected readonly records = GlazedPagodaProxy.re.records;
  private page: LotteryPage | null = null;
  /** True during a draw. The view must not update then: it would reveal the reward before the animation ends. */
  private isRolling = false;

  protected override listens(): EventHandlers {
    return { ...super.listens(), [CmdCode.PlayerGetTempData]: () => this.ui.tickSkip.refresh() };
  }

  protected override begin({ activity }: Pagoda): void {
    const { ui } = this;
    let won = 0;
    this.setTitle(activity.activityName);
    bindKeySources(ui, this.records, {
      tasks: 'GlazedPagodaTaskView',
      gifts: 'GlazedPagodaGiftView',
      useless: uselessBell,
    });
    this.page = bindLotteryPage(ui, {
      cost: () => this.cost,
      isFree: () => false,
      closed: () => this.whyClosed,
      allows: () => this.cost.length > 0 && ItemUtils.checkAndShowConsumeEnough(this.cost),
      send: async () => {
        this.isRolling = true;
        const answer = await GlazedPagodaProxy.re.sendSummon(activity.activityId);
        won = answer.refId;
        return answer.won;
      },
      play: () => this.roll(won),
      skip: {
        get: () => !!PlayerProxy.re.getTempData(GLAZED_PAGODA_AUTO),
        set: (isOn) => PlayerProxy.re.sendPlayerSaveTempData(GLAZED_PAGODA_AUTO, isOn ? 'true' : ''),
      },
      endsWithView: true,
      ended: () => {
        this.isRolling = false;
        this.updateUI();
      },
    });
    void PlayerProxy.re.sendPlayerGetTempData(GLAZED_PAGODA_AUTO);
  }

  protected show(pagoda: Pagoda): void {
    if (this.isRolling) return;
    const { activity, layer, rewardRefId } = pagoda;
    const { btnOne } = this.ui;
    for (const [index, { image, list }] of this.storeys.entries()) {
      const nth = index + 1;
      image.skin = `ui/glazedPagoda/storey${nth}${nth === layer ? 'Lit' : ''}.png`;
      list.array = getRewardRefsByLayer(pagoda, nth).map(
        ({ refId, reward }): PagodaReward => ({ refId, reward, isWon: rewardRefId.includes(refId) }),
      );
      list.scale(Math.min(1, FULL_SIZE_REWARDS / list.length));
    }
    const left = getRewardRefsByLayer(pagoda, layer).filter(({ refId }) => !rewardRefId.includes(refId)).length;
    this.ui.lbSure.text =
      left > 0 ? StringUtil.format(Language.storeyLeft, numberToChinese(layer), left) : Language.pagodaTop;
    this.page?.refresh();
    const canPay = this.cost.length > 0 && ItemUtils.isCostEnough(this.cost);
    RPMgr.setIcon(!activity.isOver && left > 0 && canPay, btnOne);
  }

  /** Storeys from bottom to top. */
  private get storeys(): Storey[] {
    const { img1, img2, img3, img4, img5, img6 } = this.ui;
    const { listItem1, listItem2, listItem3, listItem4, listItem5, listItem6 } = this.ui;
    const lists = [listItem1, listItem2, listItem3, listItem4, listItem5, listItem6];
    return [img1, img2, img3, img4, img5, img6].map((image, index) => ({ image, list: lists[index]! }));
  }

  /** Cost of one draw on the current storey. */
  private get cost(): readonly ItemVO[] {
    const pagoda = this.records.get();
    return ItemUtils.design2itemList(pagoda?.costs.find(({ refId }) => refId === pagoda.layer)?.cost);
  }

  private get whyClosed(): string {
    const pagoda = this.records.get();
    if (pagoda?.activity.isOver) return Language.p510;
    return pagoda && hasAllPagodaRewards(pagoda) ? Language.pagodaTop : '';
  }

  /** Moves a light over the storey's rewards until it stops on the one that was won. */
  private roll(refId: number): Promise<void> {
    const isFound = (one: PagodaReward): boolean => one.refId === refId;
    const list = this.storeys.map((storey) => storey.list).find(({ array }) => array.some(isFound));
    if (!list) return Promise.resolve();
    const { array: shown, cells } = list;
    const target = shown.findIndex(isFound);
    const { steps, end } = rollSteps(shown.length, target, (place) => shown[place]!.isWon);
    return new Promise((done) => {
      for (const { place, at } of steps) this.ui.timer(at, () => cells[place]!.showSelect());
      this.ui.timer(end, () => cells[target]!.showSlah(done));
    });
  }
}
