import { GlobalData } from '#data/player/GlobalData';
import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { ownRankEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindRankPage, type RankingData, type RankingRow } from '#kit/view/bindRankPage';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { type CmdRankDataInfo, CmdRankType } from '#protocol/net';
import { FashionCompetitionRankViewUI } from '#ui/fashionCompetition/FashionCompetitionRankView';
import { FashionCompetitionProxy, LikeType } from '../FashionCompetitionProxy';
import { playLikeEffect } from './playLikeEffect';

type Args = readonly [mode: 1 | 2, round: number, title: string, time: string];

/**
 * Texts for the current round and the two before, as keys of `Language`: tab label, and message for an empty ranking.
 */
const PERIODS = [
  ['fc17', 'fc23'],
  ['fc18', 'fc22'],
  ['fc19', 'fc21'],
] as const;
const SLIDE_MS = 200;

interface Entrant extends RankingRow {
  readonly worn: readonly number[];
}

/** Rankings of the current and the last two rounds or, with `mode` 2, the entries of the player's friends. */
export class FashionCompetitionRankView extends view(FashionCompetitionRankViewUI)<Args> {
  private reload: () => Promise<void> = async () => {};
  private readonly round = FashionCompetitionProxy.re.getFcInfo()?.round;

  protected override listens(): EventHandlers {
    return {
      // Close when a new round begins: title and dates are outdated.
      [CmdCode.FashionCompetitionInfo]: ({ round }) => {
        if (round !== this.round) this.destroy();
        // Refresh the like button: the daily likes may have been reset.
        else this.showLikes();
      },
      [CmdCode.FashionCompetitionFriendRank]: () => {
        if (this.isFriends) void this.reload();
      },
      [CmdCode.FashionCompetitionLike]: ({ type }) => {
        if (!this.isFriends || type !== LikeType.friend) return;
        this.showLikes();
        playLikeEffect(this.ui.imgLike);
      },
    };
  }

  private get isFriends(): boolean {
    return this.args[0] === 2;
  }

  private get chosen(): Entrant | null {
    return this.ui.listRank.selectedItem as Entrant | null;
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const [, round, title, time] = this.args;
    this.setTitle(title);
    ui.lbTime.text = time;
    ui.boxFriendCount.visible = this.isFriends;
    ui.listTime.visible = !this.isFriends;
    ui.btnLike.clickHandler = () => this.like();
    ui.btnDetail.clickHandler = (tap) => {
      tap.stopPropagation();
      this.showDetail(true);
    };
    ui.viewDetail.on('click', this, (tap) => tap.stopPropagation());
    ui.on('click', this, () => this.showDetail(false));
    ui.listRank.on('change', this, () => this.showChosen());
    this.showChosen();
    const friends = { label: Language.friendsEntries, load: async () => friendBoard() };
    const periods = PERIODS.map(([name, none], ago) => ({
      label: Language[name],
      load: () => loadRanking(round, ago, none),
    }));
    this.reload = bindRankPage(ui, this.isFriends ? [friends] : periods);
    if (this.isFriends) void FashionCompetitionProxy.re.sendCmdFashionCompetitionFriendRankReqMsg();
  }

  /**
   * Shows how many friends the player has liked today, and greys out the like button if the selected friend is one of
   * them.
   */
  private showLikes(): void {
    const { btnLike, lbFriendCount, lbFriendTotalCount } = this.ui;
    const { re } = FashionCompetitionProxy;
    lbFriendCount.text = re.getFriendLikeCount();
    lbFriendTotalCount.text = `/${re.getFriendLikeLimit()}`;
    btnLike.gray = re.targetIsLike(this.chosen?.playerId ?? 0);
  }

  private showChosen(): void {
    const { btnDetail, btnLike, listClothes } = this.ui;
    const { chosen } = this;
    const worn = chosen?.worn ?? [];
    listClothes.array = worn;
    listClothes.scrollTo(0);
    btnDetail.visible = worn.length > 0;
    btnLike.visible = chosen !== null && chosen.playerId !== GlobalData.player.playerId;
    this.showLikes();
  }

  private showDetail(on: boolean): void {
    const { viewDetail } = this.ui;
    if (viewDetail.visible === on) return;
    viewDetail.visible = on;
    if (on) viewDetail.sway.from({ x: viewDetail.width }, SLIDE_MS);
  }

  private like(): void {
    const { re } = FashionCompetitionProxy;
    const { playerId = 0 } = this.chosen ?? {};
    if (!re.canLikeFriend()) gameHooks.showTips(Language.fc16);
    else if (re.targetIsLike(playerId)) gameHooks.showTips(Language.t35);
    else void submit(this.ui.btnLike, () => re.sendCmdFashionCompetitionLikeReqMsg(LikeType.friend, playerId));
  }
}

function toEntrant(info: CmdRankDataInfo, index: number): Entrant {
  const worn = info.look?.clothingRefId ?? [];
  const row = rankEntryOf(new CommonRankVO(info, CmdRankType.fashionCompetition, index + 1));
  return { ...row, score: formatLikes(row.score), worn, clothes: async () => worn };
}

const formatLikes = (score: RankingRow['score']): string => `${Language.fc02} ${score}`;

const friendBoard = (): RankingData => ({ rows: FashionCompetitionProxy.re.getFriendRank().map(toEntrant), own: null });

/**
 * Loads the ranking of an earlier round, `ago` weeks before `round`, or the current ranking if `ago` is 0. Shows the
 * message `none` if the round had no entries.
 */
async function loadRanking(round: number, ago: number, none: 'fc21' | 'fc22' | 'fc23'): Promise<RankingData> {
  const board = ago === 0 ? await loadCurrentRanking() : await loadPastRanking(round - ago);
  const isTold = board.rows.length === 0 && (ago === 0 || round > ago);
  if (isTold) gameHooks.showTips(Language[none]);
  return { ...board, isTold };
}

async function loadCurrentRanking(): Promise<RankingData> {
  const { fashionCompetition } = CmdRankType;
  await RankProxy.re.sendRankInfo(fashionCompetition);
  const rows = RankProxy.re.getRanks().map(({ data }, index) => toEntrant(data, index));
  const own = ownRankEntry(RankProxy.re.myRankVO(fashionCompetition));
  return { rows, own: { ...own, score: formatLikes(own.score) } };
}

async function loadPastRanking(round: number): Promise<RankingData> {
  const { rank } =
    round > 0 ? await FashionCompetitionProxy.re.sendCmdFashionCompetitionRankQueryReqMsg(round) : { rank: [] };
  return { rows: rank.map(toEntrant), own: null };
}
