/*
 * Draws the reward list for one of a contest's two rankings, with the button that opens the
 * ranking itself. `begin` wires the tabs, and the selected tab is kept in `kind`, which `show`
 * reads to choose the board, the reward table and the claim request. Each reward row passes
 * through `createPrizeRows`, which yields one entry, or two if presidents and members are rewarded
 * differently. The proxy comes from `contests`, so a subclass can reuse all of this for another
 * type of contest by overriding that getter.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { joinTitleAndReward } from '#features/contests/rankContest/ContestRules';
import { wealthPointsLabel } from '#features/contests/spokesman/wealthPointsLabel';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { parseRankRange } from '#framework/util/parseRankRange';
import { view } from '#framework/view/view';
import { ownRankLabel, type RankingRow, type RankPrize, showRankRewards } from '#kit/view/bindRankPage';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView } from '#kit/view/tap';
import { KFChallengeRankGiftViewUI } from '#ui/kfContest/KFChallengeRankGiftView';
import { BOARD_KINDS, type BoardKind, type ContestRewardRow, type KfContest } from '../contest';
import { firstConfig } from '../KfContestRules';
import { KfContestPage } from './KfContestPage';
import { formatContestBoard } from './leaders';

const MEDALS = 3;

/** Lists the rank rewards of a contest. Each of its two rankings has a tab. */
export class KFChallengeRankGiftView extends view(KFChallengeRankGiftViewUI, eOpenRefId.kfChallengeRank, KfContestPage)<
  readonly [activityId: string, kind: BoardKind]
> {
  private kind: BoardKind = 1;

  protected begin({ activity: { activityId } }: KfContest): void {
    const { ui, contests } = this;
    // `kind` is read at the time of the click, so the ranking opens on the tab that is selected
    // here.
    ui.btnTips.clickHandler = () => pushView(ui.btnTips, contests.views.rank, [activityId, this.kind]);
    // The view's second argument is a kind counted from 1, while `first` is an index from 0: kind
    // 2 opens tab 1. This depends on the order of `BOARD_KINDS`.
    bindTabs(ui.tab, BOARD_KINDS, {
      label: (kind) => contests.names[kind].reward(),
      badge: (kind) => contests.getRPPathTab(activityId, kind),
      first: this.args[1] - 1,
      // Must be set before `updateUI`, because `show` takes the board from it.
      select: (kind) => {
        this.kind = kind;
        this.updateUI();
      },
    });
  }

  protected show(contest: KfContest): void {
    const { contests, kind, ui } = this;
    const { activity, boards } = contest;
    const { place } = boards[kind];
    ui.lbRank.text = ownRankLabel(place);
    const { rows } = formatContestBoard(contest, kind);
    // Only the first ranking passes on the config's type. The second passes 0, as does a contest
    // without a config.
    const compared = firstConfig(contest.configs)?.type ?? 0;
    // The order of the `state` checks matters: a reward that can't be claimed is 'done' even while
    // the contest is paying, and 'ready' needs both conditions.
    showRankRewards(ui.list, {
      bands: contests
        .getRewardRef(contest, kind)
        .flatMap((row) => createPrizeRows(row, rows, kind === 1 ? compared : 0, isPresidentIn(contest))),
      own: place,
      state: !contests.canGetGift(contest, kind) ? 'done' : contests.isPaying(contest) ? 'ready' : 'open',
      take: () => contests.sendRankActivityRankReward(activity.activityId, kind),
    });
  }
}

/** Whether the player was president of the guild when the contest ended. Later presidents get a member's reward. */
function isPresidentIn({ boards: { 1: guilds } }: KfContest): boolean {
  // Places count from 1, so an unranked guild (place 0) reads index -1, gets undefined and yields
  // false.
  const own = guilds.rows[guilds.place - 1];
  return own instanceof CommonRankVO && own.data.presidentId === GlobalData.player.playerId;
}

/** Creates the reward rows for a range of ranks. Guild contests have a row for presidents and one for members. */
function createPrizeRows(
  row: ContestRewardRow,
  leaders: readonly RankingRow[],
  compared: number,
  isPresident: boolean,
): RankPrize[] {
  const { from, to } = parseRankRange(row.rank);
  // Names the holder only for a single rank among the first three. Rank 2 alone takes
  // `leaders[1]`, while a range from 2 to 3, or rank 4, names nobody.
  const holder = from === to && from <= MEDALS ? (leaders[from - 1]?.name ?? '') : '';
  const lines = (who: string): string[] => [`${who} ${holder}`.trim(), wealthPointsLabel(compared, from, to)];
  const prize = (who: string, title = '', reward = ''): RankPrize => ({
    places: row.rank,
    note: lines(who).filter(Boolean).join('\n'),
    rewards: ItemUtils.design2itemList(joinTitleAndReward(title, reward)),
  });
  const { designation, designation1, reward, reward1 } = row;
  // Tests for undefined, so a row with an empty `reward1` still gets separate entries for
  // presidents and members.
  if (reward1 === undefined) return [prize('', designation, reward)];
  // The two flags are opposites, so exactly one of the entries applies to the player.
  return [
    { ...prize(Language.president, designation, reward), isForOthers: !isPresident },
    { ...prize(Language.members, designation1, reward1), isForOthers: isPresident },
  ];
}
