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
  /** All as a style sheet names them. */
  readonly font: string;
  readonly lineHeight: number;
  readonly padding: number;
  readonly isCentred: boolean;
  readonly color: string;
  readonly placeholderColor: string;
}

export interface FieldEvents {
  /** Not while a word is still being composed. */
  changed(text: string): void;
  returned(): void;
  /** It has lost the keyboard, for whatever reason. */
  left(): void;
}

/** Where text is typed: it has the host's keyboard, caret and menus. */
export interface TextField {
  text: string;
  maxLength: number;
  /** Puts it over a box of the given size: a matrix of six numbers, from the box to the page. */
  place(width: number, height: number, matrix: readonly number[]): void;
  close(): void;
}
