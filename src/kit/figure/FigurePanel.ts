import { Box } from '#engine/ui/Box';
import type { Image } from '#engine/ui/Image';
import { gameHooks } from '#framework/hooks';
import { kitHooks } from '../hooks';
import { SpineSkeletonEx } from './SpineSkeletonEx';

const BODY = 'dress/newModelFemale/sk.txt';
const DEFAULT_CLOTHES = [
  'dress/newClothes/501012/sk.txt',
  'dress/newClothes/506012/sk.txt',
  'dress/newClothes/508012/sk.txt',
];
/** Height of the figure in its skeleton file, from the shoes to above the hat, in pixels. */
const FIGURE_HEIGHT = 900;

/** Shows a dressed figure, scaled to the height of this box. Hidden until the first clothes are loaded. */
export class FigurePanel extends Box {
  private readonly figure = this.addChild(new SpineSkeletonEx());
  private choices = 0;
  private showGround: (clothes: readonly number[]) => void = () => {};

  /** Sets the background picture. Some clothes replace it while they are worn. */
  standOn(ground: Image): void {
    const { skin } = ground;
    this.showGround = (clothes) => {
      ground.skin = gameHooks.clothingBackground(clothes) || skin;
    };
  }

  /** Replaces the figure's clothes. If the list is empty, the figure wears the default clothes. */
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
    this.figure.wear(pieces.length > 0 ? pieces : DEFAULT_CLOTHES, () => {
      this.figure.visible = true;
    });
  }

  /** Puts on all pieces of a suit. */
  suit(id: number): Promise<void> {
    return this.wear(kitHooks.suitClothes(id));
  }

  protected override onResize(): void {
    this.figure?.pos(this.width / 2, this.height).scale(this.height / FIGURE_HEIGHT);
  }
}
