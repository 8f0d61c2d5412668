import { MathUtil } from '#framework/util/MathUtil';
import type { MessageBody } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { RankRowUI } from '#ui/frame/rankRow';
import { showRankMedal } from './showRankMedal';

export interface RankEntry {
  /** Rank; 0 = not ranked yet. */
  readonly place: number;
  /** Id of the player whose profile opens on a tap on the portrait. */
  readonly playerId?: number;
  readonly serverId?: number;
  readonly name: string;
  readonly personality: readonly MessageBody<CmdPlayerPersonality>[];
  readonly vipLevel?: number;
  /** Path of a guild's badge, shown in place of a player's portrait. */
  readonly guildBadge?: string;
  readonly title?: string;
  readonly score: number | string;
  /** Icon in front of the score, such as the item that players collect. */
  readonly scoreIcon?: string;
}

export class RankRow extends RankRowUI {
  set dataSource(row: RankEntry) {
    this.show(row);
  }

  set selected(on: boolean) {
    this.imgRow.skin = `ui/kit/${on ? 'cardOn' : 'row'}.png`;
  }

  show(row: RankEntry): void {
    const { place, playerId, serverId, name, personality, guildBadge, title = '', score, scoreIcon = '' } = row;
    showRankMedal(this, place);
    this.head.setData(personality);
    this.head.setVip(row.vipLevel ?? 0);
    this.head.leadTo(playerId, serverId);
    this.head.visible = guildBadge === undefined;
    this.imgGuild.visible = guildBadge !== undefined;
    this.imgGuild.skin = guildBadge ?? '';
    this.lbName.text = name;
    this.lbTitle.text = title;
    this.lbTitle.visible = title !== '';
    this.imgScore.skin = scoreIcon;
    this.imgScore.visible = scoreIcon !== '';
    this.lbScore.text = typeof score === 'number' ? MathUtil.brief(score) : score;
  }
}
