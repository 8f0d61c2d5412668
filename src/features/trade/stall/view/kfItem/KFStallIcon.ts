import type { Image } from '#engine/ui/Image';
import type { List } from '#engine/ui/List';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { KFStallIconUI } from '#ui/stall/kfItem/KFStallIcon';
import type { KFStallVO } from '../../KFStallVO';
import { STALL_NAME_STROKES } from './KFStallStreetItem';

/** Maximum width of the row of stars, width of a star, and gap between two stars, in pixels. */
const [ROW_WIDTH, STAR, GAP] = [230, 44, 2];

/** Shows the stars of a guild's stall, remaining stars first. Attackers take a star with each won fight. */
export function showStallStars(list: List, { ref, decRedStars }: KFStallVO): void {
  list.spaceX = Math.min(GAP, (ROW_WIDTH - STAR) / Math.max(1, ref.redStar - 1) - STAR);
  list.renderHandler = (star: Image, index: number) => {
    star.skin = PathUtil.getTalentPotentialStar(index < ref.redStar - decRedStars);
  };
  list.array = Array(ref.redStar).fill(ref.stallRefId);
}

/** Header of the night market dialogs, with the stall's picture, stars, holder and income. */
export class KFStallIcon extends KFStallIconUI {
  set dataSource(stall: KFStallVO) {
    const { ref, count } = stall;
    this.imgIcon.skin = PathUtil.getNightStall(ref.icon);
    this.imgIcon.scaleX = ref.scaleX;
    showStallStars(this.imgSpace, stall);
    this.lblName.text = ref.name;
    this.lblName.color = '#ffffff';
    this.lblName.strokeColor = STALL_NAME_STROKES[ref.level] ?? '';
    this.lblHolder.text = stall.isMyGuild ? StringUtil.format(Language.stallOfOurs, stall.curName) : stall.curName;
    this.imgIncome.skin = stall.incomeIcon;
    this.lblValue.text = `${stall.incomeText}/${Language.p150}`;
    this.lblNum.text = `${count}/${ref.maxPlayers}`;
  }
}
