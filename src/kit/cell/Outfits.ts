import { clock } from '#engine/Clock';
import type { Image } from '#engine/ui/Image';
import { Second } from '#framework/constants';
import { OutfitsUI } from '#ui/frame/outfits';
import type { FigurePanel } from '../figure/FigurePanel';

export interface Outfit {
  readonly name: string;
  readonly clothes: readonly number[];
}

export interface SavedOutfits {
  readonly outfits: readonly Outfit[];
  /** Index of the favourite outfit. */
  readonly favourite?: number;
}

const DOTS = [0, 1, 2, 3, 4, 5];
const TURN_MS = 3 * Second;

/** Control that shows a player's saved outfits in turn, until the player selects one with the arrows. */
export class Outfits extends OutfitsUI {
  /** Called whenever another outfit is shown, with the ids of its clothes. */
  wear: (clothes: readonly number[]) => void = () => {};
  private outfits: readonly Outfit[] = [];
  private shownIndex = 0;
  private isByHand = false;
  private requestId = 0;

  constructor() {
    super();
    this.visible = false;
    this.btnLeft.on('click', this, () => this.choose(-1));
    this.btnRight.on('click', this, () => this.choose(1));
    this.listSelect.renderHandler = ({ imgDot }: { readonly imgDot: Image }, place: number) => {
      imgDot.skin = `ui/kit/${place === this.shownIndex ? 'knob' : 'medal'}.png`;
      imgDot.alpha = place < this.outfits.length ? 1 : 0.4;
    };
  }

  /** Index of the displayed outfit. */
  get current(): number {
    return this.shownIndex;
  }
  get clothes(): readonly number[] {
    return this.outfits[this.shownIndex]?.clothes ?? [];
  }

  /** Shows the outfits on `figure`. Some clothes have a background, which replaces the picture in `ground`. */
  wornBy(figure: FigurePanel, ground: Image): void {
    figure.standOn(ground);
    this.wear = (clothes) => void figure.wear(clothes);
  }

  /** Shows saved outfits once they are loaded. Null hides the control. A newer `show` call replaces this one. */
  async show(wardrobe: Promise<SavedOutfits | null> | null): Promise<void> {
    const mine = ++this.requestId;
    this.visible = false;
    clock.clear(this, this.turn);
    if (!wardrobe) this.shownIndex = 0;
    const known = await wardrobe;
    if (!known || mine !== this.requestId || this.destroyed) return;
    this.outfits = known.outfits;
    this.shownIndex = known.outfits[known.favourite ?? 0] ? (known.favourite ?? 0) : 0;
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
    this.shownIndex = (this.shownIndex + step + length) % length;
    this.dress();
  }

  private dress(): void {
    this.lbSuitName.text = this.outfits[this.shownIndex]?.name ?? '';
    this.listSelect.array = DOTS;
    this.wear(this.clothes);
  }
}
