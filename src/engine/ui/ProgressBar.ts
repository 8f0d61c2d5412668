import { Image } from './Image';
import { barSkinOf, parseInsets } from './looks';
import { Skinned } from './Skinned';

/** Progress bar, filled by `value` from 0 to 1. Raises 'change' with the new value. */
export class ProgressBar extends Skinned {
  private readonly bar = this.addChildAt(new Image(), 0);
  private share = 0;
  private ownPadding: string | undefined;

  get value(): number {
    return this.share;
  }
  set value(value: number) {
    const share = Math.min(1, Math.max(0, Number(value) || 0));
    if (share === this.share) return;
    this.share = share;
    this.repaint();
    this.event('change', share);
  }

  /** Picture of the filled part. The default depends on the skin: see `barSkinOf`. */
  get barSkin(): string {
    return this.bar.skin;
  }
  set barSkin(value: string) {
    this.bar.skin = value;
    this.repaint();
  }

  /** Space between the edges of the track and the filled part: "top,right,bottom,left". */
  get padding(): string {
    return this.ownPadding ?? this.look.padding ?? '';
  }
  set padding(value: string) {
    this.ownPadding = value;
    this.repaint();
  }

  protected override skinChanged(): void {
    if (this.skin && !this.bar.skin) this.bar.skin = barSkinOf(this.skin);
  }

  protected override repaint(): void {
    super.repaint();
    const [top, right, bottom, left] = parseInsets(this.padding);
    const [, barRight, , barLeft] = parseInsets(this.bar.sizeGrid);
    const full = Math.max(0, this.width - left - right);
    this.bar.visible = this.share > 0;
    this.bar.pos(left, top);
    // Keep the filled part at least as wide as its two rounded ends, so that they aren't squeezed.
    this.bar.size(Math.min(full, Math.max(full * this.share, barLeft + barRight)), this.height - top - bottom);
  }
}
