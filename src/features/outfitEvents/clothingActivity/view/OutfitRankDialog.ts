import { ItemUtils } from '#data/item/ItemUtils';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { loadAndPollRanking } from '#features/contests/rank/view/pollRanking';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { parseRankRange } from '#framework/util/parseRankRange';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { ownRankLabel, showRankRewards } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdRankType } from '#protocol/net';
import { ClothingActivityRankDialogUI } from '#ui/clothingActivity/ClothingActivityRankDialog';

interface Contest {
  readonly activity: DynamicActivityVO;
}

/** Base class for a dialog that shows the ranking rewards of an outfit event, and lets the player claim one. */
export abstract class OutfitRankDialog<A = undefined> extends view(
  ClothingActivityRankDialogUI,
  0,
  ActivityRecordPage,
)<A> {
  protected abstract readonly kind: CmdRankType;
  /** Returns the reward, including titles, for each rank or range of ranks such as "4_10". */
  protected abstract bandsOf(record: Contest): readonly { readonly rank: string; readonly reward: string }[];
  protected abstract canClaim(record: Contest): boolean;
  protected abstract claim(activityId: string): Promise<unknown>;
  private lastRank = 0;

  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      [CmdCode.RankInfo]: ({ type }) => {
        if (type === this.kind) this.updateUI();
      },
      // Refresh the player's rank after the play phase: the response now contains whether a reward can be claimed.
      ACTIVITY_REWARDING: () => void RankProxy.re.sendRankInfo(this.kind),
    };
  }

  protected override begin(): void {
    loadAndPollRanking(this.ui, () => void RankProxy.re.sendRankInfo(this.kind));
  }

  protected override show(record: Contest): void {
    const { imgRank, lbRank, lbScore, lbTime, lbTips, list } = this.ui;
    const own = RankProxy.re.myRankVO(this.kind);
    const place = Math.max(0, own?.getRank() ?? 0);
    lbRank.text = ownRankLabel(place);
    lbScore.text = `${own?.getValue() ?? 0}`;
    const { activityId, closeTime, endTime, isOver, startTime } = record.activity;
    lbTime.text = TimerUtils.leftTimer(endTime - startTime, `dd${Language.p71}hh${Language.p149}`);
    lbTips.visible = !isOver;
    imgRank.clickHandler = () => pushView(imgRank, 'RankActivityDialog', [this.kind, endTime]);
    const isClaimable = isOver && closeTime > TimerUtils.serverTime && this.canClaim(record);
    const bands = this.bandsOf(record);
    showRankRewards(list, {
      bands: bands.map(({ rank: places, reward }) => ({
        places,
        rewards: ItemUtils.design2itemList(reward),
      })),
      own: place,
      state: isClaimable ? 'ready' : 'open',
      take: () => this.claim(activityId),
    });
    // Scroll to the reward for the player's rank when the rank has changed.
    if (place !== this.lastRank) list.scrollTo(bands.findIndex(({ rank }) => parseRankRange(rank).has(place)));
    this.lastRank = place;
  }
}
