import { colour, qualityNameColours } from '#assets/art/tokens';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { PathUtil } from '#framework/util/PathUtil';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import type { BattleTalentInfo } from '#protocol/net';
import { PlayerImageItemUI } from '#ui/battle/item/PlayerImageItem';

/** Full-length picture of a fighter, with name, level and stars. */
export class PlayerImageItem extends PlayerImageItemUI {
  setData({ talentRefId, name, level, star, order: own }: BattleTalentInfo): void {
    const order = own > 0 ? own : (TalentRefMgr.it.getTalentRefById(talentRefId)?.order ?? 1);
    this.imgPartner.skin = PathUtil.getPaintingFigure(talentRefId);
    this.imgQuality.skin = PathUtil.getCharacterQualityBg(order + 1);
    this.imgBottom.skin = PathUtil.getCharacterBottomQualityBg(order + 1);
    this.imgStars.skin = PathUtil.getCharacterBottomQualityBg2(order + 1);
    this.stars.setData(star);
    this.lbName.text = name;
    this.lbName.color = qualityNameColours[order] ?? colour.cream;
    this.lblLevel.text = `Lv.${level}`;
  }

  showBuffEffect(): void {
    EffectHelper.playSpine(EffectParams.create('fight/buff', this.middle), this);
  }

  showDebuffEffect(): void {
    EffectHelper.playSpine(EffectParams.create('fight/debuff', this.middle), this);
  }

  private get middle() {
    return { x: this.width / 2, y: this.height / 2 };
  }
}
