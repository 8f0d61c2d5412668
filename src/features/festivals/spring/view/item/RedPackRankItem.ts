/*
 * Draws one player of the red packet ranking. Rows of the list arrive through `dataSource`, while
 * the dialog calls `show` directly for the player's own row; both take the same path.
 */
import { serverName } from '#features/contests/rank/serverName';
import { Language } from '#framework/Language';
import { showRankMedal } from '#kit/cell/showRankMedal';
import type { MessageBody } from '#protocol/message';
import type { CmdPlayerPersonality, CmdSpringFestivalRedPackRainCountInfo } from '#protocol/net';
import { RedPackRankItemUI } from '#ui/spring/item/RedPackRankItem';
import { countCaughtOfType, RAIN_PACKET_TYPES } from '../../SpringRules';

export interface RedPackRankRow {
  /** Rank; 0 if the player isn't ranked. */
  readonly place: number;
  /**
   * Optional, like the server id, because the dialog leaves both out for the player's own row.
   */
  readonly playerId?: number;
  readonly serverId?: number;
  readonly name: string;
  readonly personality: readonly MessageBody<CmdPlayerPersonality>[];
  readonly counts: readonly CmdSpringFestivalRedPackRainCountInfo[];
}

/** Row of the red packet ranking: a player, and the number of caught red packets of each type. */
export class RedPackRankItem extends RedPackRankItemUI {
  set dataSource(catcher: RedPackRankRow) {
    this.show(catcher);
  }

  show({ place, playerId, serverId, name, personality, counts }: RedPackRankRow): void {
    showRankMedal(this, place);
    this.head.setData(personality);
    this.head.leadTo(playerId, serverId);
    this.lbName.text = name;
    // Without a server id the name is empty, and the label is hidden for a ranked player. A player
    // with place 0 gets a fixed text instead, even if the server is known.
    const server = serverId ? serverName(serverId) : '';
    this.lbServer.text = place > 0 ? server : Language.p174;
    this.lbServer.visible = this.lbServer.text !== '';
    // The labels depend on the order of `RAIN_PACKET_TYPES`: the first type is counted for
    // partners, the second for New Year.
    this.lbPartners.text = countCaughtOfType(counts, RAIN_PACKET_TYPES[0]);
    this.lbNewYear.text = countCaughtOfType(counts, RAIN_PACKET_TYPES[1]);
  }
}
