import { Language } from '#framework/Language';
import { showRankMedal } from '#kit/cell/showRankMedal';
import type { RankingRow } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import { ClothingSuitShowRankItemUI } from '#ui/clothingSuitShow/item/ClothingSuitShowRankItem';

/** Row in the ranking of the suit show: a player's income per minute, and a button to visit this player's show. */
export class ClothingSuitShowRankItem extends ClothingSuitShowRankItemUI {
  set dataSource(row: (RankingRow & { readonly isOwn: boolean }) | undefined) {
    if (!row) return;
    const { place, playerId, serverId, name, personality, score, isOwn } = row;
    showRankMedal(this, place);
    this.viewHead.setData(personality);
    this.viewHead.leadTo(playerId, serverId);
    this.labPlayerName.text = name;
    this.labMinute.text = `${score}${Language.hx58}`;
    this.btnExchange.visible = !isOwn;
    this.btnExchange.clickHandler = () => pushView(this.btnExchange, 'ClothingSuitShowTarPlayerView', playerId!);
  }

  set selected(on: boolean) {
    this.imgRow.skin = `ui/kit/${on ? 'cardOn' : 'row'}.png`;
  }
}
