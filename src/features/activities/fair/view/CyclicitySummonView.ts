import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { type PointGoal, showGoalBoxes } from '#features/town/task/view/showGoalBoxes';
import { CyclicityType } from '#framework/enums/activities';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { LayerMgr } from '#framework/view/LayerMgr';
import { view } from '#framework/view/view';
import { FireWorksEffectUtils } from '#kit/effect/FireWorksEffectUtils';
import { offerMissingItems } from '#kit/view/ask';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CyclicitySummonViewUI } from '#ui/fair/CyclicitySummonView';
import { cyclicityActivityCtrl } from '../badges';
import { CyclicityActivityProxy, type FairRecord } from '../CyclicityActivityProxy';
import { FAIR_TOKEN, MAX_TOKEN_PURCHASE } from '../CyclicityRules';
import { FairPage } from './FairPage';

const { CYCLICITY_AUTO } = TEMP_DATA_KEY;
const { summon } = CyclicityType;
const GRAND_PRIZE = 2;
/** Position of the firework animation, in pixels from the center of the screen. */
const FIREWORK_OFFSET = { x: 300, y: -300 };

const firstReward = (reward: string | undefined): ItemVO | null => ItemUtils.design2itemList(reward)[0] ?? null;

/** Lottery page of the fair, with extra rewards for the number of draws and for the player's rank. */
export class CyclicitySummonView extends view(CyclicitySummonViewUI, 0, FairPage) {
  protected readonly kind = summon;
  private page!: LotteryPage;
  /**
   * Whether the player opens the page for the first time since login. The draw buttons then show badges until the view
   * closes.
   */
  private readonly isFirstVisit = !CyclicityActivityProxy.re.info?.summonRed;

  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      ...onAny([CmdCode.ItemBc], this.showDraws),
      [CmdCode.PlayerGetTempData]: () => this.ui.tickSkip.refresh(),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.page = bindLotteryPage(ui, {
      cost: (times) => [tokenCost(times)],
      isFree: () => false,
      closed: () => (CyclicityActivityProxy.re.isOver ? Language.p510 : ''),
      allows: (times) => this.canDraw(times),
      send: async (times) => {
        const { reward } = await CyclicityActivityProxy.re.sendCyclicityActivitySummon(times);
        return ItemUtils.server2itemList(reward);
      },
      play: () => new Promise((resolve) => playFirework(resolve)),
      ended: () => this.showDraws(),
      skip: {
        get: () => !!PlayerProxy.re.getTempData(CYCLICITY_AUTO),
        set: (isOn) => PlayerProxy.re.sendPlayerSaveTempData(CYCLICITY_AUTO, isOn ? 'true' : ''),
      },
    });
    ui.btnRank.on('click', this, () => pushView(ui.btnRank, 'CyclicityRankDialog', [summon]));
    ui.btnRankReward.on('click', this, () => pushView(ui.btnRankReward, 'CyclicityRankRewardDialog', [summon]));
    ui.btnPrizes.on('click', this, () =>
      pushView(ui.btnPrizes, 'CommonRewardPreviewDialog', { title: Language.fairPrizes, itemList: prizes() }),
    );
    RPMgr.setNode(ui.btnRankReward, cyclicityActivityCtrl.path(summon, 'rank'));
    void PlayerProxy.re.sendPlayerGetTempData(CYCLICITY_AUTO);
  }

  protected override show({ prizes: shown }: FairRecord): void {
    const { re } = CyclicityActivityProxy;
    const { bar, itemGrand, lbGrand, lbProgress, listPrize } = this.ui;
    const grand = firstReward(shown.findLast(({ order }) => order === GRAND_PRIZE)?.reward);
    itemGrand.setData(grand);
    lbGrand.text = grand?.itemName ?? '';
    listPrize.array = shown.filter(({ order }) => order === 1).map(({ reward }) => firstReward(reward));
    lbProgress.text = re.progress;
    showGoalBoxes(
      bar,
      re.progress,
      re.progressSteps.map(
        ({ refId, progress, reward, state }): PointGoal => ({
          need: progress,
          state,
          rewards: ItemUtils.design2itemList(reward),
          condition: StringUtil.format(Language.fairDraws, progress),
          take: () => re.sendCyclicityActivityTakeProgressReward(refId),
        }),
      ),
    );
    this.showDraws();
  }

  private showDraws(): void {
    const { btnOne, btnTen } = this.ui;
    this.page.refresh();
    const calls = (times: number): boolean =>
      this.isFirstVisit && !CyclicityActivityProxy.re.isOver && ItemUtils.isCostEnough([tokenCost(times)]);
    RPMgr.setIcon(calls(1), btnOne);
    RPMgr.setIcon(calls(10), btnTen);
  }

  /** Returns whether the player has enough tokens. If not, offers to buy the missing ones. */
  private canDraw(times: number): boolean {
    const isEnough = ItemUtils.isCostEnough([tokenCost(times)]);
    if (!isEnough) void this.offerTokens(tokenCost(times));
    return isEnough;
  }

  private async offerTokens(cost: ItemVO): Promise<void> {
    const { re } = CyclicityActivityProxy;
    const price = firstReward(re.activity?.activityLogo);
    const count = price ? await offerMissingItems(cost, price, MAX_TOKEN_PURCHASE) : 0;
    if (count > 0) await submit(this.ui.btnOne, () => re.sendCyclicityActivityBuyItem(count));
  }
}

const tokenCost = (times: number): ItemVO =>
  new ItemVO(FAIR_TOKEN, Number(CyclicityActivityProxy.re.activity?.buttonIcon1 ?? 0) * times);

const prizes = (): ItemVO[] =>
  (CyclicityActivityProxy.re.info?.prizes ?? []).flatMap(({ reward }) => firstReward(reward) ?? []);

function playFirework(done: () => void): void {
  const { it } = LayerMgr;
  const point = {
    x: it.getContainerWidth() / 2 + FIREWORK_OFFSET.x,
    y: it.getContainerHeight() / 2 + FIREWORK_OFFSET.y,
  };
  FireWorksEffectUtils.playCyclicityFire(point, done);
}
