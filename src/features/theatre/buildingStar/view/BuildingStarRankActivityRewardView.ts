import { ItemUtils } from '#data/item/ItemUtils';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ownRankLabel, showRankRewards } from '#kit/view/bindRankPage';
import { CmdCode } from '#protocol/codes';
import type { CmdRankType } from '#protocol/net';
import { BuildingStarRankActivityRewardViewUI } from '#ui/buildingStar/BuildingStarRankActivityRewardView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarRankRewardRefMgr } from '../BuildingStarRefs';
import { rankingStyle } from '../boards';

/** Rewards for the ranks in a theatre season. Players can claim them for some days after the end of the season. */
export class BuildingStarRankActivityRewardView extends view(
  BuildingStarRankActivityRewardViewUI,
  eOpenRefId.BuildingStar,
)<CmdRankType> {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.RankInfo, CmdCode.BuildingStarRankReward], this.updateUI),
      // A new season may have begun: refresh the ranking.
      [CmdCode.BuildingStarInfo]: () => {
        this.updateUI();
        this.requestRanking();
      },
    };
  }

  /** Original text of the countdown label. Another text replaces it while players can claim rewards. */
  private seasonLabel = '';

  protected override onInitUI(): void {
    this.seasonLabel = this.ui.timeLine.lbWhat.text;
    this.requestRanking();
  }

  private requestRanking(): void {
    void RankProxy.re.sendRankInfo(this.args);
  }

  protected override updateUI(): void {
    const { ui, args: board } = this;
    const { re } = BuildingStarProxy;
    const season = re.buildingStarMainVO;
    const { isRewarding } = season;
    const paid = isRewarding ? season.getCmdBuildingStarCastRankInfo(board) : undefined;
    const place = Math.max(0, paid?.rank ?? RankProxy.re.myRankVO(board)?.getRank() ?? 0);
    const leaders = RankProxy.re.rankList(board);
    ui.lbBoard.text = rankingStyle(board).label;
    ui.lbRank.text = ownRankLabel(place, Language.p185);
    ui.timeLine.lbWhat.text = isRewarding ? Language.x123 : this.seasonLabel;
    ui.timeLine.until(isRewarding ? season.closeTime : season.endTime);
    showRankRewards(ui.list, {
      bands: BuildingStarRankRewardRefMgr.it
        .getBuildingStarRankRewardRefs(board)
        .map(({ minRank, maxRank, designation, reward }) => ({
          places: `${minRank}_${maxRank}`,
          note: minRank === maxRank ? leaders[minRank - 1]?.getNickname() : undefined,
          rewards: [designation, reward].flatMap((goods) => ItemUtils.design2itemList(goods)),
        })),
      own: place,
      state: !paid ? 'open' : paid.getRankReward ? 'done' : 'ready',
      take: () => re.sendBuildingStarRankRewardReq(board),
    });
  }
}
