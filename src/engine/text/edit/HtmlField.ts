import { engine } from '../../Engine';
import { device, OS } from '../../host/Device';
import { KeyboardRoom } from './KeyboardRoom';
import { type FieldEvents, type FieldOptions, InputKind, type TextField } from './TextField';

/** Minimum font size in pixels. Phones zoom the whole page when a field with a smaller font gets the focus. */
const MIN_FONT_SIZE = 16;
const CLASS = 'edit-box';
/** Code of a key that belongs to the input method. */
const COMPOSING_KEY = 229;

/** An input element over the canvas, so that phones show their keyboard and every input method works. */
export class HtmlField implements TextField {
  private readonly element: HTMLInputElement | HTMLTextAreaElement;
  private readonly zoom: number;
  private readonly kind: InputKind;
  private readonly room: KeyboardRoom | undefined;
  private isComposing = false;
  private isClosed = false;

  constructor(
    options: FieldOptions,
    private readonly events: FieldEvents,
  ) {
    this.kind = options.kind;
    this.zoom = Math.max(1, MIN_FONT_SIZE / options.fontSize);
    this.element = document.createElement(options.isMultiline ? 'textarea' : 'input');
    this.applyOptions(options);
    this.listen();
    const game = engine.renderer?.canvas.parentElement;
    this.room = game ? KeyboardRoom.around(game) : undefined;
    document.body.appendChild(this.element);
    this.element.focus({ preventScroll: true });
    this.element.setSelectionRange(options.text.length, options.text.length);
  }

  get text(): string {
    return this.element.value;
  }
  set text(value: string) {
    if (value !== this.element.value) this.element.value = value;
  }

  set maxLength(value: number) {
    if (value > 0) this.element.maxLength = value;
    else this.element.removeAttribute('maxlength');
  }

  place(width: number, height: number, matrix: readonly number[]): void {
    const { style } = this.element;
    const { zoom } = this;
    const [a, b, c, d, x, y] = matrix;
    style.width = `${width * zoom}px`;
    style.height = `${height * zoom}px`;
    style.transform = `matrix(${[a / zoom, b / zoom, c / zoom, d / zoom, x, y]})`;
    this.room?.show(y + d * height);
  }

  close(): void {
    if (this.isClosed) return;
    this.isClosed = true;
    // Phones compose each word, and the browser doesn't report the last one if its element is removed.
    if (this.isComposing) this.readText();
    this.element.remove();
    this.room?.leave();
    // Some phones leave the page scrolled to where the keyboard has pushed it.
    window.scrollTo(0, 0);
  }

  private applyOptions(options: FieldOptions): void {
    const { element, zoom, kind } = this;
    addPlaceholderStyle();
    element.className = CLASS;
    element.value = options.text;
    element.placeholder = options.placeholder;
    element.autocomplete = 'off';
    element.spellcheck = false;
    element.setAttribute('autocapitalize', 'off');
    element.setAttribute('autocorrect', 'off');
    element.enterKeyHint = options.isMultiline ? 'enter' : 'done';
    this.maxLength = options.maxLength;
    if (kind === InputKind.Number) element.inputMode = 'decimal';
    if (kind === InputKind.Password && element instanceof HTMLInputElement) element.type = 'password';
    element.style.cssText =
      'position:fixed;left:0;top:0;margin:0;border:0;outline:0;background:none;box-sizing:border-box;' +
      'resize:none;border-radius:0;appearance:none;transform-origin:0 0;user-select:text;-webkit-user-select:text';
    element.style.font = options.font;
    element.style.fontSize = `${options.fontSize * zoom}px`;
    element.style.lineHeight = `${options.lineHeight * zoom}px`;
    const padding = `${options.padding * zoom}px`;
    element.style.padding = options.isMultiline ? padding : `0 ${padding}`;
    element.style.textAlign = options.isCentred ? 'center' : 'left';
    element.style.color = options.color;
    element.style.setProperty('--placeholder', options.placeholderColor);
  }

  private listen(): void {
    const { element, events } = this;
    element.addEventListener('compositionstart', () => {
      this.isComposing = true;
    });
    element.addEventListener('compositionend', () => {
      this.isComposing = false;
      this.readText();
    });
    element.addEventListener('input', () => {
      if (!this.isComposing) this.readText();
    });
    element.addEventListener('keydown', (event) => {
      // The game's keyboard shortcuts must not react to typing.
      event.stopPropagation();
      const { key, keyCode, isComposing } = event as KeyboardEvent;
      // While a word is being composed, the key only confirms the word. Safari reports it after the end of the word. Android's
      // keyboards compose every word, and send the key only when the player has finished.
      const confirmsWord = (isComposing || this.isComposing) && device.os !== OS.Android;
      if (confirmsWord || keyCode === COMPOSING_KEY) return;
      if (key === 'Escape') element.blur();
      if (key !== 'Enter' || element instanceof HTMLTextAreaElement) return;
      events.returned();
      element.blur();
    });
    element.addEventListener('blur', () => {
      // At a computer, a player who goes to another window or tab types on when they come back: the page still has its active
      // element. On phones, the keyboard may stay away.
      const isAway = document.activeElement === element && !device.isMobile;
      if (!this.isClosed && !isAway) events.left();
    });
  }

  /** Reports the typed text, without characters that are not allowed. */
  private readText(): void {
    const { element, kind } = this;
    let text = element.value;
    if (kind === InputKind.Number) text = text.normalize('NFKC').replace(/[^\d.+-]/g, '');
    // Input methods and some browsers write beyond the limit.
    if (element.maxLength > 0) text = cutText(text, element.maxLength);
    if (text !== element.value) element.value = text;
    this.events.changed(text);
  }
}

/** Cuts a text to a length in UTF-16 units, but never through a character. */
export function cutText(text: string, length: number): string {
  if (text.length <= length) return text;
  const last = text.charCodeAt(length - 1);
  return text.slice(0, last >= 0xd800 && last < 0xdc00 ? length - 1 : length);
}

function addPlaceholderStyle(): void {
  if (document.getElementById(CLASS)) return;
  const sheet = document.createElement('style');
  sheet.id = CLASS;
  sheet.textContent = `.${CLASS}::placeholder{color:var(--placeholder);opacity:1}`;
  document.head.appendChild(sheet);
}
