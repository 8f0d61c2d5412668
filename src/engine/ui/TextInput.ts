import { Node } from '../Node';
import { type Align, resolveTextStyle, type TextStyle } from '../text/TextStyle';
import { InputEditor } from './InputEditor';
import { Label } from './Label';
import { parseInsets } from './looks';
import { Skinned } from './Skinned';

/**
 * Matches line breaks and invisible characters, which are removed from pasted text. Excludes two invisible characters
 * that emojis need.
 */
const INVISIBLE_CHARACTERS = /(?![\u200d\ufe0f])[\p{Cc}\p{DI}\u2028\u2029]/gu;

/** Text field, edited in an HTML input element. Raises 'change' with each new text, 'focus', 'blur' and 'enter'. */
export class TextInput extends Skinned {
  static focused: TextInput | null = null;
  /** Maximum number of characters; 0 = no limit. */
  maxChars = 0;
  editable = true;
  /** Allowed characters, as in the brackets of a regular expression: "0-9". Empty = all. */
  restrict = '';
  /** Kind of text: 'password' is shown as dots, and 'number' opens the numeric keyboard of a phone. */
  type: 'text' | 'password' | 'number' = 'text';
  /** Field that gets the focus after Enter or Tab. */
  next: TextInput | null = null;
  readonly labelNode = this.addChildAt(new Label(), 0);
  private ownText = '';
  private ownPrompt = '';
  private ownPromptColor = '';
  private ownRole = '';
  private ownStyle: Partial<TextStyle> = {};
  private ownPadding: string | undefined;
  private hasFocus = false;
  private editor: InputEditor | null = null;

  constructor() {
    super();
    this.mouseEnabled = true;
    this.labelNode.valign = 'middle';
  }

  get text(): string {
    return this.ownText;
  }
  set text(value: string) {
    const text = this.allowed(`${value ?? ''}`);
    if (text === this.ownText) return;
    this.ownText = text;
    this.showText();
    if (this.editor) this.editor.text = text;
    this.event('change', text);
  }

  private allowed(text: string): string {
    const seen = text.replace(INVISIBLE_CHARACTERS, '');
    const kept = this.restrict ? seen.normalize('NFKC').replace(new RegExp(`[^${this.restrict}]`, 'gu'), '') : seen;
    return this.maxChars > 0 ? [...kept].slice(0, this.maxChars).join('') : kept;
  }

  /** Placeholder while the field is empty. */
  get prompt(): string {
    return this.ownPrompt;
  }
  set prompt(value: string) {
    this.ownPrompt = value;
    this.showText();
  }
  get promptColor(): string {
    return this.ownPromptColor || this.color;
  }
  set promptColor(value: string) {
    this.ownPromptColor = value;
    this.showText();
  }
  get role(): string {
    return this.ownRole;
  }
  set role(value: string) {
    this.ownRole = value;
    this.showText();
  }
  get color(): string {
    return resolveTextStyle(this.ownRole, this.ownStyle).color;
  }
  set color(value: string) {
    this.change({ color: value });
  }
  get font(): string {
    return this.labelNode.font;
  }
  set font(value: string) {
    this.change({ font: value });
  }
  get fontSize(): number {
    return this.labelNode.fontSize;
  }
  set fontSize(value: number) {
    this.change({ fontSize: value });
  }
  private change(style: Partial<TextStyle>): void {
    this.ownStyle = { ...this.ownStyle, ...style };
    this.showText();
  }

  get align(): Align {
    return this.labelNode.align;
  }
  set align(value: Align) {
    this.labelNode.align = value;
  }
  /** Whether long text wraps. Wrapped text starts at the top of the field instead of the middle. */
  get multiline(): boolean {
    return this.labelNode.wordWrap;
  }
  set multiline(value: boolean) {
    this.labelNode.wordWrap = value;
    this.labelNode.valign = value ? 'top' : 'middle';
  }
  /** Space between the field's edges and the text: "top,right,bottom,left". */
  get padding(): string {
    return this.ownPadding ?? this.look.padding ?? '';
  }
  set padding(value: string) {
    this.ownPadding = value;
    this.repaint();
  }

  get focus(): boolean {
    return this.hasFocus;
  }
  set focus(value: boolean) {
    if (value === this.hasFocus || (value && !this.editable)) return;
    if (value) {
      this.hasFocus = true;
      TextInput.focused = this;
      this.editor = InputEditor.open(this);
      this.labelNode.visible = !this.editor;
    } else {
      this.interrupt();
      // Remove the space that phone keyboards add after a suggested word.
      if (this.type !== 'password') this.text = this.ownText.trim();
    }
    this.event(value ? 'focus' : 'blur');
  }

  /** Ends the input without raising 'blur', because listeners could save the unfinished text. */
  interrupt(): void {
    this.hasFocus = false;
    if (TextInput.focused === this) TextInput.focused = null;
    this.editor?.close();
    this.editor = null;
    this.labelNode.visible = true;
  }

  override event(type: string, data?: unknown): boolean {
    if (type === 'click') this.focus = true;
    else if (type === 'undisplayed' && this.hasFocus) this.interrupt();
    return super.event(type, data);
  }

  private showText(): void {
    const { labelNode, ownText } = this;
    labelNode.text = ownText ? (this.type === 'password' ? '•'.repeat(ownText.length) : ownText) : this.ownPrompt;
    labelNode.dress(this.ownRole, { ...this.ownStyle, ...(!ownText && { color: this.promptColor }) });
    this.cover();
  }

  /** Masks text that is longer than the field. Each mask costs draw calls, so shorter text has none. */
  private cover(): void {
    const { contentHeight, contentWidth, height, mask, width } = this.labelNode;
    const cover = contentWidth > width || contentHeight > height ? new Node() : null;
    cover?.draw.rect(0, 0, width, height).fill(0xffffff);
    this.labelNode.mask = cover;
    mask?.destroy();
  }

  protected override repaint(): void {
    super.repaint();
    const [top, right, bottom, left] = parseInsets(this.padding);
    this.labelNode.pos(left, top);
    this.labelNode.size(Math.max(0, this.width - left - right), Math.max(0, this.height - top - bottom));
    this.cover();
  }

  protected override onDestroy(): void {
    this.editor?.close();
  }
}
