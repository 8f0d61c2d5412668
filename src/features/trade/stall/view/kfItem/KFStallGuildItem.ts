import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { KFStallGuildItemUI } from '#ui/stall/kfItem/KFStallGuildItem';
import type { StallPlace } from '../../KFStallVO';
import { showStallPlace } from './showPlace';

/** List item for a place at a guild's stall on the night market. The rank of the place determines the income. */
export class KFStallGuildItem extends KFStallGuildItemUI {
  set dataSource(place: StallPlace) {
    const { rank } = place;
    showStallPlace(this, place);
    this.imgCard.skin = `ui/kit/${rank === 1 ? 'cardOn' : 'card'}.png`;
    this.lblRank.text = StringUtil.format(Language.p508, rank);
  }
}
