import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { KFStallGuildItemUI } from '#ui/stall/kfItem/KFStallGuildItem';
import type { StallPlace } from '../../KFStallVO';
import { showPlace } from './showPlace';

/** A place in the stall of a guild: they pay by rank. */
export class KFStallGuildItem extends KFStallGuildItemUI {
  set dataSource(place: StallPlace) {
    const { rank } = place;
    showPlace(this, place);
    this.imgCard.skin = `ui/kit/${rank === 1 ? 'cardOn' : 'card'}.png`;
    this.lblRank.text = StringUtil.format(Language.p508, rank);
  }
}
