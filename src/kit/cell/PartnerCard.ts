import { colour, qualityNameColours } from '#assets/art/tokens';
import type { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';
import { PartnerCardUI } from '#ui/frame/partnerCard';
import { starTier } from '../item/CommonStarItem';

/** Partner (a character who works for the player), as shown in a grid or line-up. */
export interface PartnerCardData {
  /** Partner's id in the design tables. It also selects the portrait. */
  readonly talentId: number;
  readonly name: string;
  /** Rarity from 1 to 6, shown by the colour of the name. */
  readonly quality: number;
  readonly level?: number;
  readonly stars?: number;
  /** Marks a partner who is already in the team or at work. */
  readonly isTaken?: boolean;
  readonly isLocked?: boolean;
}

export class PartnerCard extends PartnerCardUI {
  set dataSource(partner: PartnerCardData) {
    this.show(partner);
  }

  set selected(on: boolean) {
    this.imgOn.visible = on;
  }

  show({ talentId, name, quality, level, stars = 0, isTaken = false, isLocked = false }: PartnerCardData): void {
    this.imgPartner.skin = PathUtil.getPaintingBgOfCfg({ talentId });
    this.imgPartner.gray = isLocked;
    this.lbName.text = name;
    this.lbName.color = qualityNameColours[quality - 1] ?? colour.cream;
    this.lbLevel.text = level === undefined ? '' : `Lv.${level}`;
    const { tier, lit } = starTier(stars);
    this.listStar.renderHandler = (star: Image) => {
      star.skin = PathUtil.getCommonIcon(`com_icon_stars_0${tier}`);
    };
    this.listStar.array = Array(lit).fill(tier);
    this.imgMark.visible = isTaken;
    this.imgLock.visible = isLocked;
  }
}
