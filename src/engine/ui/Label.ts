import { hooks } from '../hooks';
import type { FlowItem, TextLayout } from '../text/layout';
import { TextNode } from '../text/TextNode';

/** A plain text. Raises 'change' with a new one. */
export class Label extends TextNode {
  private ownText = '';
  private shrinks = false;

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

  protected override flow(): readonly FlowItem[] {
    return [{ text: this.ownText, style: this.textStyle }];
  }

  protected override layOut(width: number): TextLayout {
    const layout = super.layOut(width);
    if (!this.shrinks || this.wordWrap || !(layout.width > width)) return layout;
    const { textStyle } = this;
    const fontSize = Math.floor((textStyle.fontSize * width) / layout.width);
    return super.layOut(width, [{ text: this.ownText, style: { ...textStyle, fontSize } }]);
  }
}
