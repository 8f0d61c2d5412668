import { clock } from '#engine/Clock';
import type { Image } from '#engine/ui/Image';
import { Second } from '#framework/constants';
import { OutfitsUI } from '#ui/frame/outfits';
import type { FigurePanel } from '../figure/FigurePanel';

export interface Outfit {
  readonly name: string;
  readonly clothes: readonly number[];
}

/** What somebody saved to wear. */
export interface Wardrobe {
  readonly outfits: readonly Outfit[];
  /** The place of what she likes best. */
  readonly favourite?: number;
}

const PLACES = [0, 1, 2, 3, 4, 5];
const TURN_MS = 3 * Second;

/** Shows one outfit after the other, until a finger takes over. */
export class Outfits extends OutfitsUI {
  /** Dresses whoever stands above. */
  wear: (clothes: readonly number[]) => void = () => {};
  private outfits: readonly Outfit[] = [];
  private at = 0;
  private isByHand = false;
  private asked = 0;

  constructor() {
    super();
    this.visible = false;
    this.btnLeft.on('click', this, () => this.choose(-1));
    this.btnRight.on('click', this, () => this.choose(1));
    this.listSelect.renderHandler = ({ imgDot }: { readonly imgDot: Image }, place: number) => {
      imgDot.skin = `ui/kit/${place === this.at ? 'knob' : 'medal'}.png`;
      imgDot.alpha = place < this.outfits.length ? 1 : 0.4;
    };
  }

  /** The place of the one that is shown. */
  get current(): number {
    return this.at;
  }
  get clothes(): readonly number[] {
    return this.outfits[this.at]?.clothes ?? [];
  }

  /** Shows them on somebody. */
  wornBy(figure: FigurePanel, ground: Image): void {
    figure.standOn(ground);
    this.wear = (clothes) => void figure.wear(clothes);
  }

  /** Only who was asked about last is shown. */
  async show(wardrobe: Promise<Wardrobe | null> | null): Promise<void> {
    const mine = ++this.asked;
    this.visible = false;
    clock.clear(this, this.turn);
    // Whoever is shown next begins with her first one.
    if (!wardrobe) this.at = 0;
    const known = await wardrobe;
    if (!known || mine !== this.asked || this.destroyed) return;
    this.outfits = known.outfits;
    this.at = known.outfits[known.favourite ?? 0] ? (known.favourite ?? 0) : 0;
    this.visible = known.outfits.length > 1;
    if (this.visible && !this.isByHand) clock.loop(TURN_MS, this, this.turn);
    this.dress();
  }

  private choose(step: number): void {
    this.isByHand = true;
    clock.clear(this, this.turn);
    this.turn(step);
  }

  private turn(step = 1): void {
    const { length } = this.outfits;
    this.at = (this.at + step + length) % length;
    this.dress();
  }

  private dress(): void {
    this.lbSuitName.text = this.outfits[this.at]?.name ?? '';
    this.listSelect.array = PLACES;
    this.wear(this.clothes);
  }
}
