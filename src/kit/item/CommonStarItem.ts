import { PathUtil } from '#framework/util/PathUtil';
import { CommonStarItemUI } from '#ui/kit/item/CommonStarItem';
import { EffectHelper } from '../effect/EffectHelper';
import { EffectParams } from '../effect/EffectParams';

const PER_TIER = 5;

/** Converts a number of stars to a tier of five stars and the lit stars in it: 7 stars are tier 2 with 2 lit stars. */
export function starTier(count: number): { readonly tier: number; readonly lit: number } {
  const tier = Math.max(1, Math.ceil(count / PER_TIER));
  return { tier, lit: count - (tier - 1) * PER_TIER };
}

/** Row of five stars in the colour of their tier. A tier has five stars: 7 stars are 2 lit stars in tier 2. */
export class CommonStarItem extends CommonStarItemUI {
  /** Plays an effect on the last lit star. Set this when the player has just gained the star. */
  isPlay = false;

  set dataSource(stars: number) {
    this.setData(stars);
  }

  setData(stars: number): void {
    const { tier, lit } = starTier(stars);
    this.listStar.renderHandler = ({ x, y, img }: CommonStarItemUI['listStar']['cells'][number], index: number) => {
      img.skin = PathUtil.getCommonIcon(`com_icon_stars_0${tier}${index < lit ? '' : '_1'}`);
      if (this.isPlay && index === lit - 1) this.celebrate(tier, x, y);
    };
    this.listStar.array = Array(PER_TIER).fill(tier);
  }

  private celebrate(tier: number, x: number, y: number): void {
    const light = () => EffectParams.create('talentStar/light', { x: x - 5, y: y - 70 });
    const star = EffectParams.create(`talentStar/order${tier}`, { x: x - 30, y: y - 90 });
    EffectHelper.playOnceAtlasBatch([star, light(), light()], this);
  }
}
