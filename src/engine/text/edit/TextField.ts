/** What the player may type. */
export enum InputKind {
  Text = 0,
  Password = 1,
  /** Digits, sign and point. */
  Number = 2,
}

export interface FieldOptions {
  readonly text: string;
  readonly placeholder: string;
  readonly kind: InputKind;
  /** In UTF-16 units; 0 for any. */
  readonly maxLength: number;
  readonly isMultiline: boolean;
  readonly fontSize: number;
  /** In CSS notation, as the colours below. */
  readonly font: string;
  readonly lineHeight: number;
  readonly padding: number;
  readonly isCentred: boolean;
  readonly color: string;
  readonly placeholderColor: string;
}

export interface FieldEvents {
  /** The player has changed the text. Not called while a word is being composed. */
  changed(text: string): void;
  returned(): void;
  /** The field has lost the focus. */
  left(): void;
}

/** An input field of the host, with its keyboard, caret and menus. */
export interface TextField {
  text: string;
  maxLength: number;
  /** Places the field over a box of the given size. The matrix has six numbers and leads from the box to the page. */
  place(width: number, height: number, matrix: readonly number[]): void;
  close(): void;
}
