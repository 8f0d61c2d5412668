import { hooks } from '../hooks';
import { stage } from '../Stage';
import type { TextInput } from './TextInput';

/** The code of every key that goes to an input method. */
const COMPOSING = 229;

/** The page's input element over a text input, in its place, size and letters. */
export class InputEditor {
  private constructor(
    private readonly input: TextInput,
    private readonly element: HTMLInputElement | HTMLTextAreaElement,
  ) {}

  /** None where there is no page. */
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
    // The keyboard may take its room from the page, and the game moves.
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
      // Letters that are still being composed into a character must not be touched.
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
    // A tap elsewhere ends it. On a phone the page says so only when the tap has done its work, such as opening a view.
    stage.on('tap', this, () => element.blur());
    element.addEventListener('keydown', (event) => {
      const { key, keyCode } = event as KeyboardEvent;
      const { next } = input;
      // The key that ends a composition is not for the game. Some browsers say first that it has ended.
      if ((key !== 'Enter' && !(key === 'Tab' && next)) || composing || keyCode === COMPOSING) return;
      // The page would look for the next field among its own.
      event.preventDefault();
      input.focus = false;
      if (next) next.focus = true;
      else input.event('enter');
    });
  }

  private place(canvas: DOMRect): void {
    const { labelNode: label } = this.input;
    // They differ in a shell whose keyboard takes room from the page: there the game fills whatever is left.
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
