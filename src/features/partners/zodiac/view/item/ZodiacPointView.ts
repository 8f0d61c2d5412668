import { ZodiacPointViewUI } from '#ui/zodiac/item/ZodiacPointView';

/**
 * Pictures of small stars in the colour of a country: the ring around the selected star (`ring`), a star at level 0
 * (`dark`), and a star at a higher level (`lit`).
 */
const SMALL_PICTURES = {
  ring: (country: number): string => `ui/zodiac/guard_img_bigpoint_0${country}_2.png`,
  dark: (country: number): string => `ui/zodiac/guard_img_bigpoint_0${country}_5.png`,
  lit: (country: number): string => `ui/zodiac/guard_img_bigpoint_0${country}_1.png`,
};
const BRIGHT_PICTURES: typeof SMALL_PICTURES = {
  ring: (country) => `ui/zodiac/guard_img_bigpoint_0${country}_4.png`,
  dark: (country) => `ui/zodiac/guard_img_bigpoint_0${country}_6.png`,
  lit: (country) => `ui/zodiac/guard_img_bigpoint_0${country}_3.png`,
};

export class ZodiacPointView extends ZodiacPointViewUI {
  override $varName = 'ZodiacPointNTItem';
  private readonly pictures: typeof SMALL_PICTURES;

  constructor(
    private readonly country: number,
    type: number,
  ) {
    super();
    this.pictures = type === 1 ? SMALL_PICTURES : BRIGHT_PICTURES;
    this.imgSel.skin = this.pictures.ring(country);
    this.state = 0;
  }

  /** 0 for a star at level 0, 1 for a star at a higher level. */
  set state(state: 0 | 1) {
    this.img.skin = this.pictures[state === 0 ? 'dark' : 'lit'](this.country);
  }

  set select(on: boolean) {
    this.imgSel.visible = on;
  }

  updateLv(level: number, isMax: boolean): void {
    this.lblLv.text = level > 0 ? `Lv.${level}${isMax ? '(Max)' : ''}` : '';
  }
}
