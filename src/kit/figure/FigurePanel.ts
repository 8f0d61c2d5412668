import { Box } from '#engine/ui/Box';
import type { Image } from '#engine/ui/Image';
import { gameHooks } from '#framework/hooks';
import { kitHooks } from '../hooks';
import { SpineSkeletonEx } from './SpineSkeletonEx';

const BODY = 'dress/newModelFemale/sk.txt';
/** What she wears before she owns anything. */
const FIRST_CLOTHES = [
  'dress/newClothes/501012/sk.txt',
  'dress/newClothes/506012/sk.txt',
  'dress/newClothes/508012/sk.txt',
];
/** From her shoes to above her hat. */
const TALL = 900;

/**
 * Somebody dressed, as large as her box, on whose lower edge she stands. She wears what was asked for last, and isn't
 * seen before her first clothes have come.
 */
export class FigurePanel extends Box {
  private readonly figure = this.addChild(new SpineSkeletonEx());
  private choices = 0;
  private showGround: (clothes: readonly number[]) => void = () => {};

  /** Some clothes bring a ground of their own: it takes the place of this one for as long as they are worn. */
  standOn(ground: Image): void {
    const { skin } = ground;
    this.showGround = (clothes) => {
      ground.skin = gameHooks.clothingBackground(clothes) || skin;
    };
  }

  /** Exactly these clothes; without any, those that everybody begins with. */
  async wear(clothes: readonly number[] | Promise<readonly number[]>): Promise<void> {
    const choice = ++this.choices;
    if (!this.figure.url) {
      this.figure.visible = false;
      this.figure.loadAni(BODY);
    }
    const worn = await clothes;
    if (choice !== this.choices || this.destroyed) return;
    const pieces = worn.map((piece) => `dress/newClothes/${piece}/sk.txt`);
    this.showGround(worn);
    this.figure.wear(pieces.length > 0 ? pieces : FIRST_CLOTHES, () => {
      this.figure.visible = true;
    });
  }

  /** All that belongs to a suit. */
  suit(id: number): Promise<void> {
    return this.wear(kitHooks.suitClothes(id));
  }

  protected override onResize(): void {
    this.figure?.pos(this.width / 2, this.height).scale(this.height / TALL);
  }
}
