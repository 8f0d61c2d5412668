import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { open } from '#kit/view/tap';
import { DyRankActivityItemUI } from '#ui/dynamicActivity/dyRankActivity/item/DyRankActivityItem';
import { RankProxy } from '../../../rank/RankProxy';
import { scoreText } from '../../../rank/view/ranked';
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
    this.showTime(info);
    this.showLeader(rankType, activityRef.title);
    const own = RankProxy.re.myRankVO(rankType);
    const place = Math.max(0, own?.getRank() ?? 0);
    this.lblRank.text = `${Language.p599}:${place || Language.p174}`;
    this.lblValue.text = `${activityRef.title}:${scoreText(rankType, own?.getValue() ?? 0)}`;
    RPMgr.setNode(this, getRPPathListItem(activityId));
  }

  /** Until it ends, and after that until the last rewards can be claimed. */
  private showTime({ endTime, awardEndTime }: DyRankActivityVO['info']): void {
    const runs = endTime > TimerUtils.serverTime;
    this.timeLine.lbWhat.text = runs ? Language.p180 : Language.t7;
    this.timeLine.until(runs ? endTime : awardEndTime);
  }

  private showLeader(rankType: number, title: string): void {
    const [leader] = RankProxy.re.rankList(rankType);
    this.boxHead.visible = leader !== undefined;
    if (!leader) return;
    this.head.visible = !leader.data.presidentName;
    this.head.setData(leader.getPlayerPersonality());
    this.head.leadTo(leader.getPlayerId(), leader.getServerId());
    this.lblName.text = leader.getNickname();
    this.lblScore.text = `${title}:${scoreText(rankType, leader.getValue())}`;
  }
}
