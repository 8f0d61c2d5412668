/*
 * Sells a contest's gifts, grouped by type into tabs. `begin` builds the tabs and requests the
 * player's purchases, and `show` lists the gifts of the selected `type` with the counts from
 * `contest.bought`. The purchases are requested again when the game is refreshed, and product
 * information triggers a redraw.
 */
import { sortRows } from '#data/ref/rows';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { packRows } from '#features/activities/activity/goodsRows';
import { NOT_FOR_SALE } from '#features/activities/activity/RowRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { DyRankActivityShopViewUI } from '#ui/rankContest/DyRankActivityShopView';
import type { KfContest } from '../contest';
import { KfContestPage } from './KfContestPage';

/** Gift shop of a contest. Gifts can be bought only while the contest runs. */
export class KFChallengeRankShopView extends view(DyRankActivityShopViewUI, eOpenRefId.kfChallengeRank, KfContestPage)<
  readonly [activityId: string]
> {
  static override readonly NAME: string = 'KFChallengeRankShopView';
  /**
   * Passed to `packRows` as the way to ask the player before a purchase. Subclasses override it
   * where the quantity isn't a choice.
   */
  protected readonly asks: 'howMany' | 'whether' = 'howMany';
  /**
   * Gift type of the selected tab. `show` filters by it, so the tab handler sets it before
   * redrawing.
   */
  private type = 0;

  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      [CmdCode.ProductInfo]: this.updateUI,
      [NotifyName.GAME_REFRESHED]: this.ask,
    };
  }

  protected begin(contest: KfContest): void {
    const { ui, contests } = this;
    const { name = '', resources = '' } = contests.getActivityRef(contest) ?? {};
    ui.imgBG.skin = PathUtil.getChallengeRankBgUrl(resources);
    ui.lbName.text = name;
    // Label each tab with the `typename` of its first gift. Reversed, because a `Map` keeps a key's last value.
    const names = new Map([...contests.getGiftRef(contest)].reverse().map(({ type, typename }) => [type, typename]));
    // Sorting restores the order that the reversal above lost: gifts of types 1, 1, 2 enter the
    // map as 2, 1 and become tabs 1, 2.
    bindTabs(
      ui.listLabel,
      [...names].sort(([a], [b]) => a - b),
      {
        label: ([, typename]) => typename,
        select: ([type]) => {
          this.type = type;
          this.updateUI();
        },
      },
    );
    this.ask();
  }

  private ask(): void {
    void this.contests.sendRankActivityGiftList(this.getActivityId());
  }

  protected show(contest: KfContest): void {
    const { activityId } = contest.activity;
    const isGoing = DynamicActivityProxy.re.activityIsOpenAndGoing(activityId);
    // A `buyLimit` of 0 is replaced with `NOT_FOR_SALE`, so it isn't passed on as a plain limit of
    // 0.
    const gifts = sortRows(this.contests.getGiftRef(contest))
      .filter(({ type }) => type === this.type)
      .map((gift) => ({ ...gift, most: gift.buyLimit || NOT_FOR_SALE }));
    this.ui.listContent.array = packRows(gifts, {
      payType: CmdPayType.kfRankActivityType,
      asks: this.asks,
      count: contest.bought.of,
      // An empty text means that the gift can be bought. `isGoing` is computed once per redraw, so
      // the lock changes only when `show` runs again.
      locked: () => (isGoing ? '' : Language.p510),
      buy: (giftId, count) => this.contests.sendRankActivityGiftBuy(activityId, giftId, count),
    });
  }
}
