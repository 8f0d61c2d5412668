import { hooks } from '../hooks';
import { stage } from '../Stage';
import type { TextInput } from './TextInput';

/** Key code that browsers report for every key that goes to an input method (IME). */
const IME_KEY_CODE = 229;

/** HTML input element that covers a `TextInput` while the player types, with the same position, size and font. */
export class InputEditor {
  private constructor(
    private readonly input: TextInput,
    private readonly element: HTMLInputElement | HTMLTextAreaElement,
  ) {}

  /** Creates and focuses the HTML element. Returns null if the page has no canvas, as in tests without a browser. */
  static open(input: TextInput): InputEditor | null {
    const canvas = globalThis.document?.querySelector?.('canvas');
    if (!canvas) return null;
    const element = document.createElement(input.multiline ? 'textarea' : 'input');
    if (element instanceof HTMLInputElement) element.type = input.type === 'number' ? 'tel' : input.type;
    element.value = input.text;
    if (input.maxChars > 0) element.maxLength = input.maxChars;
    document.body.append(element);
    const editor = new InputEditor(input, element);
    const place = (): void => editor.place(canvas.getBoundingClientRect());
    place();
    // Move the HTML element with the text field: an on-screen keyboard can resize the page and thereby move the game.
    stage.on('stageresize', editor, place);
    editor.listen();
    element.focus();
    return editor;
  }

  set text(value: string) {
    if (this.element.value !== value) this.element.value = value;
  }

  close(): void {
    stage.offAllCaller(this);
    this.element.remove();
  }

  private listen(): void {
    const { element, input } = this;
    let composing = false;
    const take = (): void => {
      // Don't change the text while an input method (IME) is composing a character.
      if (!composing) input.text = element.value;
      if (!composing) this.text = input.text;
    };
    element.addEventListener('input', take);
    element.addEventListener('compositionstart', () => {
      composing = true;
    });
    element.addEventListener('compositionend', () => {
      composing = false;
      take();
    });
    element.addEventListener('blur', () => {
      input.focus = false;
    });
    // End the input when the player taps outside the field. Phones send 'blur' too late: the tap may have opened a view
    // by then.
    stage.on('tap', this, () => element.blur());
    element.addEventListener('keydown', (event) => {
      const { key, keyCode } = event as KeyboardEvent;
      const { next } = input;
      // Ignore the Enter key that only confirms a composed character. Some browsers send 'compositionend' before this
      // key, so check the key code, too.
      if ((key !== 'Enter' && !(key === 'Tab' && next)) || composing || keyCode === IME_KEY_CODE) return;
      // Keep the browser from focusing the page's next input element.
      event.preventDefault();
      input.focus = false;
      if (next) next.focus = true;
      else input.event('enter');
    });
  }

  private place(canvas: DOMRect): void {
    const { labelNode: label } = this.input;
    // Horizontal and vertical scale can differ: in the native shell, the on-screen keyboard shrinks the page, and the
    // game is stretched to the remaining area.
    const scale = { x: canvas.width / stage.width, y: canvas.height / stage.height };
    const from = label.localToGlobal({ x: 0, y: 0 });
    const to = label.localToGlobal({ x: label.width, y: label.height });
    const size = label.fontSize * scale.y * ((to.x - from.x) / (label.width || 1));
    Object.assign(this.element.style, {
      position: 'fixed',
      left: `${canvas.left + from.x * scale.x}px`,
      top: `${canvas.top + from.y * scale.y}px`,
      width: `${(to.x - from.x) * scale.x}px`,
      height: `${(to.y - from.y) * scale.y}px`,
      font: `${label.bold ? 'bold ' : ''}${size}px ${hooks.fontFamily(label.font)}`,
      lineHeight: label.wordWrap ? '1.4' : 'normal',
      color: this.input.color,
      textAlign: label.align,
      margin: '0',
      padding: '0',
      border: '0',
      outline: '0',
      resize: 'none',
      background: 'transparent',
      boxSizing: 'border-box',
    });
  }
}
