import type { ItemVO } from '#data/item/ItemVO';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { pollRanking } from '#features/contests/rank/view/pollRanking';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { askUseCount } from '#kit/view/ask';
import { bindRankPage, type RankingData } from '#kit/view/bindRankPage';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { LimitTimeConsumeRankViewUI } from '#ui/limitTimeConsume/LimitTimeConsumeRankView';
import type { ConsumeContest, ConsumeContestApi } from '../ConsumeContest';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';
import { contestBoardLabel, createContestRankingRows } from './leaders';

type Args = readonly [activityId: string, itemId?: number, board?: number];

/** Ranking of a contest. The player can also use items here to gain score. */
export class LimitTimeConsumeRankView extends view(LimitTimeConsumeRankViewUI)<Args> {
  private chosen = 0;

  protected get contests(): ConsumeContestApi {
    return LimitTimeConsumeProxy.re.contests;
  }

  protected get contest(): ConsumeContest | undefined {
    return this.contests.get(this.args[0]);
  }

  protected override listens(): EventHandlers {
    return onAny([CmdCode.ItemBc], this.updateUI);
  }

  protected override onInitUI(): void {
    const [activityId, itemId = 0, first = 0] = this.args;
    const { btnChoose, btnUse } = this.ui;
    if (!bindActivity(this, activityId) || !this.contest) return;
    this.chosen = itemId;
    const kinds = this.contest.boards.map((board, nth) => ({
      label: contestBoardLabel(board),
      load: () => this.load(nth),
    }));
    const reload = bindRankPage(this.ui, kinds, first);
    pollRanking(this.ui, reload);
    btnChoose.clickHandler = () => this.choose();
    btnUse.clickHandler = () => this.use(reload);
  }

  protected override updateUI(): void {
    const { btnChoose, btnUse, item, lbItem, lbScore } = this.ui;
    const { contest } = this;
    if (!contest) return;
    const own = this.lamp;
    const ware = contest.wares.find(({ refId }) => refId === own?.itemRefId);
    item.setData(own);
    lbItem.text = own?.itemName ?? Language.noLamp;
    lbScore.text = ware ? StringUtil.format(Language.lampScore, contest.scoreOf(ware)) : '';
    btnChoose.label = own ? Language.ownLamps : Language.buyLamp;
    btnUse.disabled = !own || contest.isOver;
  }

  /** Lamp that the player selected. Default: the lamp of the highest quality that the player owns. */
  private get lamp(): ItemVO | undefined {
    const all = this.contest?.useList ?? [];
    const best = [...all].sort((a, b) => b.order - a.order)[0];
    return all.find(({ itemRefId }) => itemRefId === this.chosen) ?? best;
  }

  private choose(): void {
    if (this.contest?.isOver) gameHooks.showTips(Language.p510);
    else pushView(this.ui.btnChoose, this.contests.views.shop, [this.args[0], 1, this.take]);
  }

  protected readonly take = (itemId: number): void => {
    this.chosen = itemId;
    this.updateUI();
  };

  private async use(reload: () => Promise<void>): Promise<void> {
    const { lamp } = this;
    const count = lamp ? await this.howMany(lamp) : 0;
    if (!lamp || count === 0) return;
    await submit(this.ui.btnUse, async () => {
      await this.contests.use(this.args[0], lamp.itemRefId, count);
      await reload();
    });
  }

  protected howMany(lamp: ItemVO): number | Promise<number> {
    return lamp.count > 1 ? askUseCount(lamp) : 1;
  }

  private async load(board: number): Promise<RankingData> {
    await this.contests.askRanks(this.args[0]);
    return this.contest ? createContestRankingRows(this.contest, board) : { rows: [], own: null };
  }
}
