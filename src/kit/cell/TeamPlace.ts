import { PathUtil } from '#framework/util/PathUtil';
import { TeamPlaceUI } from '#ui/frame/teamPlace';
import type { PartnerCardData } from './PartnerCard';

/** Position in a team: shows the partner who fills it, or an empty frame. */
export class TeamPlace extends TeamPlaceUI {
  set dataSource(partner: PartnerCardData | null | undefined) {
    this.imgSeat.skin = `ui/kit/item${partner ? partner.quality : 'Empty'}.png`;
    this.imgHead.skin = partner ? PathUtil.getItem(partner.talentId) : '';
    this.lbLevel.text = partner?.level ? `Lv.${partner.level}` : '';
  }
}
