/*
 * Wires a tabbed ranking page once in `begin` and refreshes it from `show` through the stored
 * `reload` function. Both tabs get their rows from `formatContestBoard`, and two buttons lead on
 * to the rewards and to the players of a selected row's server.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { bindRankPage, type RankingRow } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import { KFChallengeRankRankViewUI } from '#ui/kfContest/KFChallengeRankRankView';
import { BOARD_KINDS, type BoardKind, type KfContest } from '../contest';
import { KfContestPage } from './KfContestPage';
import { formatContestBoard } from './leaders';

/** Shows the two rankings of a cross-server contest in tabs: players, and their servers. */
export class KFChallengeRankRankView extends view(KFChallengeRankRankViewUI, eOpenRefId.kfChallengeRank, KfContestPage)<
  readonly [activityId: string, kind: BoardKind]
> {
  /**
   * Does nothing until `begin` replaces it, so `show` can call it without a check.
   */
  private reload: () => Promise<void> = async () => {};

  protected begin(contest: KfContest): void {
    const { ui, contests } = this;
    const { activityId } = contest.activity;
    this.setTitle(contests.getActivityRef(contest)?.name ?? '');
    const kinds = BOARD_KINDS.map((kind) => ({
      label: contests.names[kind].board(),
      load: async () => formatContestBoard(contest, kind),
    }));
    this.reload = bindRankPage(ui, kinds, this.args[1] - 1);
    // The tab index is read on each click, so the rewards open for the ranking on display.
    ui.btnGift.on('click', this, () =>
      pushView(ui.btnGift, contests.views.gift, [activityId, BOARD_KINDS[ui.tab.selectedIndex]!]),
    );
    ui.btnServer.on('click', this, () => {
      const chosen: RankingRow | null = ui.list.selectedItem;
      // Opens nothing if no row is selected or the row has no server id.
      if (chosen?.serverId) pushView(ui.btnServer, 'KfChallengeRankServerView', [activityId, chosen.serverId]);
    });
  }

  protected show(): void {
    void this.reload();
  }
}
