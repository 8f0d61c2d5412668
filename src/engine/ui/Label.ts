import { hooks } from '../hooks';
import type { FlowItem, TextLayout } from '../text/layout';
import { TextNode } from '../text/TextNode';

/** A plain text. Raises 'change' with a new one. */
export class Label extends TextNode {
  private ownText = '';
  private shrinks = false;
  private ownRoom = Number.POSITIVE_INFINITY;
  private wholeWidth = 0;

  get text(): string {
    return this.ownText;
  }
  set text(value: string | number) {
    const text = `${value ?? ''}`;
    if (text === this.ownText) return;
    this.ownText = text && hooks.replaceText(text);
    this.textChanged();
    this.event('change');
  }

  /** A line that is too long for the label's width gets smaller letters. */
  get shrink(): boolean {
    return this.shrinks;
  }
  set shrink(value: boolean) {
    if (value === this.shrinks) return;
    this.shrinks = value;
    this.textChanged();
  }

  /** What a full row leaves it, if it may shrink. */
  set room(value: number) {
    if (value === this.ownRoom) return;
    this.ownRoom = value;
    this.textChanged();
  }
  /** How wide it is in letters of full size, which laying them out tells. */
  get fullWidth(): number {
    return Math.max(this.contentWidth, this.wholeWidth);
  }

  protected override flow(): readonly FlowItem[] {
    return [{ text: this.ownText, style: this.textStyle }];
  }

  protected override layOut(width: number): TextLayout {
    const layout = super.layOut(width);
    this.wholeWidth = layout.width;
    const room = Number.isNaN(width) ? this.ownRoom : width;
    if (!this.shrinks || this.wordWrap || !(layout.width > room)) return layout;
    const { textStyle } = this;
    const fontSize = Math.floor((textStyle.fontSize * room) / layout.width);
    return super.layOut(width, [{ text: this.ownText, style: { ...textStyle, fontSize } }]);
  }
}
