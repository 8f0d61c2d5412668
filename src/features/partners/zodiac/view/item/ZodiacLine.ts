import { ZodiacLineUI } from '#ui/zodiac/item/ZodiacLine';

/** Line between two stars, in the colour of their country. */
export class ZodiacLine extends ZodiacLineUI {
  constructor(country: number) {
    super();
    this.imgDark.skin = `ui/zodiac/guard_img_darkline_0${country}.png`;
    this.imgBright.skin = `ui/zodiac/guard_img_brightline_0${country}.png`;
  }

  isActive(): void {
    this.imgBright.visible = true;
  }
  notActive(): void {
    this.imgBright.visible = false;
  }
}
