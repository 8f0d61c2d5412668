import { Node } from '../Node';
import { Button } from './Button';
import { type GroupItem, ItemGroup } from './ItemGroup';
import { ScrollBar } from './ScrollBar';

/**
 * Maximum number of tabs that are completely visible. If there are more, a part of the next tab is visible, too, to
 * hint that the row scrolls.
 */
const MAX_VISIBLE_TABS = 4;
const NEXT_TAB_SHARE = 0.4;
/** Extra height of the mask above and below the tabs, in pixels, so that badges on the tabs aren't cut off. */
const BADGE_MARGIN = 24;
const REVEAL_MS = 200;

/** Row or column of tabs, not a single tab. A row that is too long scrolls. */
export class Tab extends ItemGroup {
  private bar: ScrollBar | null = null;

  protected override makeItem(): Button {
    return new Button();
  }

  protected override shareOf(count: number): number {
    if (count <= MAX_VISIBLE_TABS) return super.shareOf(count);
    return Math.round((this.width - this.space * MAX_VISIBLE_TABS) / (MAX_VISIBLE_TABS + NEXT_TAB_SHARE));
  }

  protected override place(items: readonly GroupItem[], across: boolean): number {
    const end = super.place(items, across);
    const hidden = across && this.hasFixedWidth ? Math.round(end - this.width) : 0;
    if (hidden <= 0 && !this.bar) return end;
    this.bar ??= this.makeBar();
    this.bar.setRange(0, Math.max(0, hidden), this.width);
    this.mask = this.makeCover();
    return super.place(items, across, -this.bar.value);
  }

  private makeBar(): ScrollBar {
    const bar = new ScrollBar(false);
    bar.attach(this, this);
    bar.on('change', this, () => super.place(this.shown, true, -bar.value));
    return bar;
  }

  private makeCover(): Node {
    const cover = this.mask ?? new Node();
    cover.draw
      .clear()
      .rect(0, -BADGE_MARGIN, this.width, this.height + 2 * BADGE_MARGIN)
      .fill(0xffffff);
    return cover;
  }

  private get shown(): readonly GroupItem[] {
    return this.items.filter((item) => item.visible);
  }

  override event(type: string, data?: unknown): boolean {
    if (type === 'change') this.reveal();
    return super.event(type, data);
  }

  /** Scrolls until the selected tab and a part of the next one are visible. */
  private reveal(): void {
    const { bar, selectedItem } = this;
    if (!bar || !selectedItem) return;
    const start = selectedItem.x + bar.value;
    const margin = selectedItem.displayWidth * NEXT_TAB_SHARE;
    const least = start + selectedItem.displayWidth + margin - this.width;
    bar.tweenTo(Math.max(least, Math.min(bar.value, start - margin)), REVEAL_MS);
  }

  protected override onDestroy(): void {
    this.bar?.destroy();
  }
}
