import { engine } from '../../Engine';
import { TouchType } from '../../input/EventTouch';
import { Component } from '../../scene/Component';
import { frame } from '../../scene/frame';
import { Node, NodeEvent } from '../../scene/Node';
import { HorizontalAlign, Label, Overflow, VerticalAlign } from '../Label';
import { typefaceOf } from '../measure/typefaces';
import { HtmlField } from './HtmlField';
import { type FieldEvents, type FieldOptions, InputKind, type TextField } from './TextField';

export { InputKind };

/** Events on the box's node. Each carries the box. */
export enum EditBoxEvent {
  DidBegin = 'editing-did-begin',
  /** The player has changed the text. Changes by code send no event. */
  Changed = 'text-changed',
  DidEnd = 'editing-did-end',
  /** The return key was pressed in a box with one line. */
  Return = 'editing-return',
}

declare module '../../scene/NodeEvents' {
  interface NodeEventMap {
    [EditBoxEvent.DidBegin]: [box: EditBox];
    [EditBoxEvent.Changed]: [box: EditBox];
    [EditBoxEvent.DidEnd]: [box: EditBox];
    [EditBoxEvent.Return]: [box: EditBox];
  }
}

const TEXT_NODE = 'edit_text';
/** Line height as a share of the font size. */
const LINE_HEIGHT = 1.4;
const PLACEHOLDER_COLOR = '#a98459';

/**
 * A box to type in. It shows its text as a label in the node's colour; a tap opens an input field of the host exactly
 * over it. A box that is high enough for two lines accepts several.
 */
export class EditBox extends Component {
  static settings: readonly string[] = [
    'fontSize',
    'placeholder',
    'padding',
    'isCentred',
    'kind',
    'maxLength',
    'string',
  ];
  /** Opens the host's input field. Tests replace it. */
  static openField = (options: FieldOptions, events: FieldEvents): TextField =>
    new HtmlField(options, events);
  /** The box in which the player is typing. */
  static typedIn: EditBox | undefined;

  fontSize = 24;
  /** Margin to the left and right of the text, and above and below a text with several lines. */
  padding = 12;
  /** Whether the text is centred instead of left-aligned. */
  isCentred = false;
  kind = InputKind.Text;
  private text = '';
  private hint = '';
  private _maxLength = 0;
  private label: Label | undefined;
  private field: TextField | undefined;
  private stopWatching: (() => void) | undefined;
  private readonly follower = { lateUpdate: () => this.follow() };

  get string(): string {
    return this.text;
  }
  set string(value: string) {
    this.text = String(value ?? '');
    if (this.field) this.field.text = this.text;
    this.showText();
  }

  /** Shown while there is no text. */
  get placeholder(): string {
    return this.hint;
  }
  set placeholder(value: string) {
    this.hint = value;
    this.showText();
  }

  /** Maximum length that can be typed, in UTF-16 units; 0 for any. */
  get maxLength(): number {
    return this._maxLength;
  }
  set maxLength(value: number) {
    this._maxLength = value;
    if (this.field) this.field.maxLength = value;
  }

  get isEditing(): boolean {
    return this.field !== undefined;
  }

  override onLoad(): void {
    // A copied box has the node already.
    const copied = this.node.children.find((child) => child.name === TEXT_NODE);
    const node = copied ?? this.node.addChild(new Node(TEXT_NODE));
    this.label = node.getComponent(Label) ?? node.addComponent(Label);
    this.label.horizontalAlign = this.isCentred ? HorizontalAlign.Center : HorizontalAlign.Left;
    this.label.overflow = Overflow.Clamp;
    this.fitLabel();
    this.showText();
  }

  override onEnable(): void {
    this.node.on(TouchType.TOUCH_END, this.beginEditing, this);
    this.node.on(NodeEvent.SizeChanged, this.fitLabel, this);
  }

  override onDisable(): void {
    this.node.off(TouchType.TOUCH_END, this.beginEditing, this);
    this.node.off(NodeEvent.SizeChanged, this.fitLabel, this);
    this.endEditing();
  }

  /** Phones show their keyboard only when this runs within a touch. */
  beginEditing(): void {
    if (this.field || !this.enabledInHierarchy) return;
    const { text, placeholder, kind, maxLength, isMultiline, fontSize, padding, isCentred } = this;
    this.field = EditBox.openField(
      {
        text,
        placeholder,
        kind,
        maxLength,
        isMultiline,
        fontSize,
        padding,
        isCentred,
        font: typefaceOf().css(fontSize),
        lineHeight: isMultiline ? fontSize * LINE_HEIGHT : this.node.height,
        color: this.node.color.hex,
        placeholderColor: PLACEHOLDER_COLOR,
      },
      {
        changed: (typed) => this.takeTyped(typed),
        returned: () => this.node.emit(EditBoxEvent.Return, this),
        left: () => this.endEditing(),
      },
    );
    EditBox.typedIn = this;
    if (this.label) this.label.node.active = false;
    this.follow();
    frame.lateUpdates.add(this.follower);
    // Some phones leave the keyboard open when something else is touched. It closes only when the finger is lifted, because
    // the page then moves: a button below the finger wouldn't be there any more.
    this.stopWatching = engine.touches.watchAll(({ type, location }) => {
      if (type === TouchType.TOUCH_END && !this.node.holds(location)) this.endEditing();
    });
    this.node.emit(EditBoxEvent.DidBegin, this);
  }

  endEditing(): void {
    const { field } = this;
    if (!field) return;
    this.field = undefined;
    if (EditBox.typedIn === this) EditBox.typedIn = undefined;
    field.close();
    frame.lateUpdates.remove(this.follower);
    this.stopWatching?.();
    if (this.label?.isValid) this.label.node.active = true;
    this.node.emit(EditBoxEvent.DidEnd, this);
  }

  private get isMultiline(): boolean {
    return this.node.height - 2 * this.padding >= this.fontSize * LINE_HEIGHT * 2;
  }

  private takeTyped(text: string): void {
    if (text === this.text) return;
    this.text = text;
    this.showText();
    this.node.emit(EditBoxEvent.Changed, this);
  }

  private showText(): void {
    const { label, text } = this;
    if (!label) return;
    label.node.color = text ? this.node.color : PLACEHOLDER_COLOR;
    label.string = text && this.kind === InputKind.Password ? '●'.repeat(text.length) : text || this.hint;
  }

  private fitLabel(): void {
    const { label, node, isMultiline, padding } = this;
    if (!label) return;
    label.fontSize = this.fontSize;
    label.lineHeight = this.fontSize * LINE_HEIGHT;
    label.verticalAlign = isMultiline ? VerticalAlign.Top : VerticalAlign.Center;
    label.node.setSize(node.width - 2 * padding, node.height - (isMultiline ? 2 * padding : 0));
    label.node.setPosition((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height);
  }

  /** Keeps the field where the box is, also while the keyboard moves the page. */
  private follow(): void {
    const canvas = engine.renderer?.canvas as HTMLCanvasElement | undefined;
    const { node } = this;
    const { width, height } = node;
    if (!canvas || !width || !height) return;
    const page = canvas.getBoundingClientRect();
    const scale = page.width / engine.screen.canvasSize.width;
    const left = -node.anchorX * width;
    const top = (1 - node.anchorY) * height;
    const [corner, right, below] = [
      node.toWorld({ x: left, y: top }),
      node.toWorld({ x: left + width, y: top }),
      node.toWorld({ x: left, y: top - height }),
    ];
    this.field?.place(width, height, [
      ((right.x - corner.x) / width) * scale,
      ((corner.y - right.y) / width) * scale,
      ((below.x - corner.x) / height) * scale,
      ((corner.y - below.y) / height) * scale,
      page.left + corner.x * scale,
      page.top + (engine.screen.canvasSize.height - corner.y) * scale,
    ]);
  }
}
