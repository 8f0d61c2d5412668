import { RPMgr } from '#data/redpoint/RPMgr';
import { showActivityTime } from '#features/activities/activity/view/bindActivity';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { DyRankActivityItemUI } from '#ui/rankContest/item/DyRankActivityItem';
import type { ContestCard } from '../../ContestCard';

/** Card of a contest: name, remaining time, leader, and the player's own rank. */
export class DyRankActivityItem extends DyRankActivityItemUI {
  private card: ContestCard | null = null;

  constructor() {
    super();
    this.on('click', this, () => this.card?.open(this));
  }

  set dataSource(card: ContestCard) {
    this.setData(card);
  }

  setData(card: ContestCard): void {
    const { activity, badge, name, own, picture, title } = card;
    this.card = card;
    this.imgBG.skin = PathUtil.getChallengeRankBgUrl(picture);
    this.lbName.text = name;
    this.timeLine.lbWhat.text = Language.p180;
    showActivityTime(this.timeLine, activity);
    this.showLeader(card);
    this.lblRank.text = own ? `${Language.p599}:${own.place}` : '';
    this.lblValue.text = own ? `${title}:${own.score}` : '';
    RPMgr.setNode(this, badge);
  }

  private showLeader({ leader, title }: ContestCard): void {
    this.boxHead.visible = leader !== undefined;
    if (!leader) return;
    const { guildBadge, name, personality, playerId, score, serverId } = leader;
    this.head.visible = guildBadge === undefined;
    this.head.setData(personality);
    this.head.leadTo(playerId, serverId);
    this.imgGuild.visible = guildBadge !== undefined;
    this.imgGuild.skin = guildBadge ?? '';
    this.lblName.text = name;
    this.lblScore.text = `${title}:${typeof score === 'number' ? MathUtil.brief(score) : score}`;
  }
}
