/*
 * Narrows the contest's ranking of players down to the server given as second argument. `begin`
 * sets the title and the server's name, and `show` fills the list.
 */
import { serverName } from '#features/contests/rank/serverName';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KfChallengeRankServerViewUI } from '#ui/kfContest/KfChallengeRankServerView';
import type { KfContest } from '../contest';
import { KfContestPage } from './KfContestPage';
import { formatContestBoard } from './leaders';

/** Players of a single server, with their ranks in the whole contest. */
export class KfChallengeRankServerView extends view(
  KfChallengeRankServerViewUI,
  eOpenRefId.kfChallengeRank,
  KfContestPage,
)<readonly [activityId: string, serverId: number]> {
  protected begin(contest: KfContest): void {
    this.setTitle(this.contests.getActivityRef(contest)?.name ?? '');
    this.ui.lbServer.text = serverName(this.args[1]);
  }

  protected show(contest: KfContest): void {
    const { boxNone, list } = this.ui;
    // Filters after formatting, so that each row keeps its place in the whole contest: a server's
    // best player may be listed first here with rank 12.
    list.array = formatContestBoard(contest, 1).rows.filter(({ serverId }) => serverId === this.args[1]);
    boxNone.visible = list.length === 0;
  }
}
