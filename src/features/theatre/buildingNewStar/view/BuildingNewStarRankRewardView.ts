/*
 * Redraws the whole page from the proxy whenever a reward, ranking or week message arrives, and
 * also when the claim period starts or ends. The claim period is the week's drama phase, so the
 * schedule drives both the countdown and the state of the claim button. Opening the view requests
 * the ranking, and the answer fills in rank and names through the same redraw.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { BuildingStarUtil } from '#features/theatre/buildingStar/BuildingStarUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { showRankRewards } from '#kit/view/bindRankPage';
import { CmdCode } from '#protocol/codes';
import { BuildingNewStarRankRewardViewUI } from '#ui/buildingNewStar/BuildingNewStarRankRewardView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { BuildingStarNewRankRewardRefMgr } from '../BuildingStarNewRefs';
import { newStarSchedule } from './weekDays';

/**
 * Reward bands that end at this rank or above it list their holders by name. Lower bands stay
 * without names.
 */
const LAST_NAMED_RANK = 3;

/** Rewards for the player's rank in the week's auditions. Can be claimed after the auditions, until the week ends. */
export class BuildingNewStarRankRewardView extends view(BuildingNewStarRankRewardViewUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    return onAny(
      [
        CmdCode.BuildingStarNewGainRankReward,
        CmdCode.BuildingStarNewHeatRankInfo,
        CmdCode.BuildingStarNewInfo,
        CmdCode.BuildingStarNewInfoBc,
      ],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    void BuildingStarNewProxy.re.sendBuildingStarNewHeatRankInfo();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { re } = BuildingStarNewProxy;
    // 0 stands for a player without a rank, who gets a fixed text instead of a number.
    const rank = re.getMyRank()?.rank ?? 0;
    const isOpen = BuildingStarUtil.isPlayTime();
    ui.lbRank.text = rank > 0 ? StringUtil.format(Language.p508, rank) : Language.p174;
    ui.lbTime.text = TimerUtils.timeFormat(newStarSchedule().drama.end);
    this.showTime(isOpen);
    // A claimed reward stays "done" even while the claim period is open. An unclaimed one is
    // "ready" only in that period and "open" before it. Empty designations are filtered out before
    // the join, so the reward string has no stray comma.
    showRankRewards(ui.panel, {
      bands: BuildingStarNewRankRewardRefMgr.it.getRefs().map(({ designation, rank: places, reward }) => ({
        places: places.replace('#', '_'),
        note: holderNames(places),
        rewards: ItemUtils.design2itemList([designation, reward].filter(Boolean).join()),
      })),
      own: rank,
      state: re.getBuildingNewStarMainVO.rankReward ? 'done' : isOpen ? 'ready' : 'open',
      // Only sends the request. The redraw comes from the answer's message in listens.
      take: () => re.sendBuildingStarNewGainRankReward(),
    });
  }

  /** Counts down to the time when rewards can be claimed. Refreshes the view at that time and when the week ends. */
  private showTime(isOpen: boolean): void {
    const { lbWait, timeLine } = this.ui;
    const { drama } = newStarSchedule();
    const changeOver = (): void => this.updateUI();
    // Set before the early return below, because the end of the week matters whether or not
    // claiming is already possible.
    timeLine.until(drama.end, changeOver);
    lbWait.visible = !isOpen;
    if (isOpen) return;
    const show = (left: number): void => {
      lbWait.text = `${Language.p850}  ${TimerUtils.leftTime(left)}`;
    };
    // When the wait is over, updateUI checks the time again, hides the countdown and makes the
    // reward claimable.
    countdown(lbWait, drama.start, show, changeOver);
  }
}

/** Names of the players whose ranks are in a range such as "2#3". Empty for ranges that go beyond rank 3. */
function holderNames(places: string): string {
  // "2#3" gives from 2 and to 3, so the length is 3 - 2 + 1 = 2 and ranks 2 and 3 are looked up.
  const [from = 0, to = 0] = places.split('#').map(Number);
  if (to > LAST_NAMED_RANK) return '';
  const holders = Array.from({ length: to - from + 1 }, (_, i) =>
    BuildingStarNewProxy.re.getCmdBuildingStarNewRankPlayer(from + i),
  );
  // A rank without a player contributes an empty array, so no empty name or doubled separator
  // appears.
  return holders.flatMap((player) => player?.playerName ?? []).join('、');
}
