import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { open } from '#kit/view/tap';
import { DyRankActivityItemUI } from '#ui/dynamicActivity/dyRankActivity/item/DyRankActivityItem';
import { showTime } from '../../../activity/view/activityView';
import { RankProxy } from '../../../rank/RankProxy';
import { rankedOf, scoreText } from '../../../rank/view/ranked';
import { getRPPathListItem } from '../../badges';
import type { DyRankActivityVO } from '../../DyRankActivityVO';

/** A contest: what it is about, how long it runs, who leads, and where she stands. */
export class DyRankActivityItem extends DyRankActivityItemUI {
  override $varName = 'DyRankActivityItem';
  private record: DyRankActivityVO | null = null;

  constructor() {
    super();
    this.on('click', this, () => {
      if (this.record) open(this, 'DyRankActivityDetailDialog', [this.record]);
    });
  }

  set dataSource(record: DyRankActivityVO | undefined) {
    if (record) this.setData(record);
  }

  setData(record: DyRankActivityVO): void {
    const { activityId, activityRef, info, rankType = 0 } = record;
    this.record = record;
    this.imgBG.skin = PathUtil.getChallengeRankBgUrl(activityRef.resources);
    this.lbName.text = activityRef.name;
    this.timeLine.lbWhat.text = Language.p180;
    showTime(this.timeLine, info);
    this.showLeader(rankType, activityRef.title);
    const own = RankProxy.re.myRankVO(rankType);
    this.lblRank.text = own ? `${Language.p599}:${own.getRankDesc()}` : '';
    this.lblValue.text = own ? `${activityRef.title}:${scoreText(rankType, own.getValue())}` : '';
    RPMgr.setNode(this, getRPPathListItem(activityId));
  }

  private showLeader(rankType: number, title: string): void {
    const [leader] = RankProxy.re.rankList(rankType);
    this.boxHead.visible = leader !== undefined;
    if (!leader) return;
    const { guildBadge, name, personality, playerId, score, serverId } = rankedOf(leader);
    this.head.visible = guildBadge === undefined;
    this.head.setData(personality);
    this.head.leadTo(playerId, serverId);
    this.imgGuild.visible = guildBadge !== undefined;
    this.imgGuild.skin = guildBadge ?? '';
    this.lblName.text = name;
    this.lblScore.text = `${title}:${score}`;
  }
}
