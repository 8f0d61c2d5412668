import { MathUtil } from '#framework/util/MathUtil';
import type { Body } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { RankRowUI } from '#ui/frame/rankRow';

/** A place on a board. */
export interface Ranked {
  /** 0: not on it yet. */
  readonly place: number;
  /** Whose card her head opens, and of which server she is. */
  readonly playerId?: number;
  readonly serverId?: number;
  readonly name: string;
  readonly personality: readonly Body<CmdPlayerPersonality>[];
  readonly title?: string;
  readonly score: number | string;
  /** What is counted. */
  readonly scoreIcon?: string;
}

const MEDALS = 3;
const MEDAL_DROP = 12;

export class RankRow extends RankRowUI {
  override $varName = 'RankRow';

  set dataSource(row: Ranked | undefined) {
    if (row) this.show(row);
  }

  set selected(on: boolean) {
    this.imgRow.skin = `ui/kit/${on ? 'cardOn' : 'row'}.png`;
  }

  show({ place, playerId, serverId, name, personality, title = '', score, scoreIcon = '' }: Ranked): void {
    const hasMedal = place > 0 && place <= MEDALS;
    this.imgPlace.skin = hasMedal ? 'ui/kit/icon/medal.png' : 'ui/kit/medal.png';
    this.lbPlace.text = place || '-';
    this.lbPlace.role = hasMedal ? 'count' : 'figure';
    // The disc hangs below its ribbon.
    this.lbPlace.y = hasMedal ? MEDAL_DROP : 0;
    this.head.setData(personality);
    this.head.leadTo(playerId, serverId);
    this.lbName.text = name;
    this.lbTitle.text = title;
    this.lbTitle.visible = title !== '';
    this.imgScore.skin = scoreIcon;
    this.imgScore.visible = scoreIcon !== '';
    this.lbScore.text = typeof score === 'number' ? MathUtil.brief(score) : score;
  }
}
