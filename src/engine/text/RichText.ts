import type { SpriteFrame } from '../assets/SpriteFrame';
import { type EventTouch, TouchType } from '../input/EventTouch';
import type { Point } from '../math/geometry';
import type { TextLook } from './draw/TextLook';
import { widthOf } from './lines/TextLayout';
import { type ImageStyle, parseRichText, type RichRun } from './rich/parseRichText';
import { RichFlow } from './rich/RichFlow';
import { ImageSegment, type RichSegment, type TextSegment } from './rich/segments';
import { baselineIn, HorizontalAlign, TextComponent } from './TextComponent';

export { ImageSegment, type ImageStyle, RichFlow };

/** Distance below the baseline, and thickness, as shares of the font size. */
const UNDERLINE = { top: 0.1, height: 0.07 };

interface Place {
  readonly x: number;
  readonly top: number;
  readonly height: number;
}

/**
 * A text with tags for colours, outlines, sizes, underlines, links and pictures. Text from outside has to go through
 * `escapeRichText` first.
 */
export class RichText extends TextComponent {
  static override settings: readonly string[] = ['imageAtlas'];

  /** Pictures in the text show only if an atlas is set. */
  imageAtlas: ReadonlyMap<string, SpriteFrame> | undefined;
  private flow = new RichFlow(0);
  /** Position of each segment, from the text's upper left. */
  private places: Place[] = [];
  private isListening = false;

  constructor() {
    super();
    this.horizontalAlign = HorizontalAlign.Left;
  }

  /** Texts and pictures on the lines, as of the last layout, each with its width. */
  get segments(): readonly RichSegment[] {
    return this.flow.segments;
  }

  override onEnable(): void {
    super.onEnable();
    this.listen();
  }

  override onDisable(): void {
    super.onDisable();
    this.listen();
  }

  override fit(): void {
    const { node, view, flow } = this;
    const left = -node.anchorX * node.width;
    const top = (1 - node.anchorY) * node.height;
    view.pivot.set(-left, top);
    for (const [i, segment] of flow.segments.entries()) {
      if (segment instanceof ImageSegment) placeImage(segment, left, top, this.places[i]);
    }
  }

  protected override relayout(): void {
    const flow = new RichFlow(this.maxWidth);
    this.flow = flow;
    for (const run of parseRichText(this.string)) {
      if (!run.image) flow.addText(run, this.typeface, run.size ?? this.fontSize);
      else if (this.imageAtlas) this.layOutImage(run.image, flow);
    }
    flow.finish();
    const width = this.maxWidth || widthOf(flow.lines);
    const height = this.draw(width);
    this.listen();
    this.node.setSize(width, height);
    this.fit();
  }

  /** Adds one picture to the line. Subclasses know where pictures come from. */
  protected layOutImage(_style: ImageStyle, _flow: RichFlow): void {}

  /** Draws the lines one below another. Returns their total height. */
  private draw(width: number): number {
    const { flow } = this;
    let top = 0;
    this.places = [];
    this.view.redraw(() => {
      let next = 0;
      for (const [number, line] of flow.lines.entries()) {
        const first = next;
        while (flow.segments[next]?.line === number) next++;
        const segments = flow.segments.slice(first, next);
        const x = ((width - line.width) * this.horizontalAlign) / 2;
        top += this.drawLine(segments, x, top);
      }
    });
    return top;
  }

  private drawLine(segments: readonly RichSegment[], left: number, top: number): number {
    let size = 0;
    let height = 0;
    for (const segment of segments) {
      if (segment instanceof ImageSegment) height = Math.max(height, segment.node.height);
      else size = Math.max(size, this.sizeOf(segment.run));
    }
    height = Math.max(height, this.lineHeightFor(Math.max(size, this.fontSize)));
    const baseline = baselineIn(top, height, size || this.fontSize);
    let x = left;
    for (const segment of segments) {
      if (!(segment instanceof ImageSegment)) this.drawText(segment, x, baseline);
      this.places.push({ x, top, height });
      x += segment.width;
    }
    return height;
  }

  private drawText({ run, start, end, width }: TextSegment, x: number, baseline: number): void {
    const { characters, widths } = this.flow;
    const size = this.sizeOf(run);
    const look: TextLook = { typeface: this.typeface, size, color: run.color, outline: run.outline };
    this.view.write({ characters, widths, start, end }, x, baseline, look);
    if (!run.isUnderlined) return;
    this.view.rule(x, baseline + UNDERLINE.top * size, width, UNDERLINE.height * size, look);
  }

  private sizeOf(run: RichRun): number {
    return run.size ?? this.fontSize;
  }

  /** Listens to taps only while the text has links, so that others let touches through to what lies below. */
  private listen(): void {
    const on = this.enabledInHierarchy && this.segments.some(({ event }) => event?.click);
    if (on === this.isListening) return;
    this.isListening = on;
    if (on) this.node.on(TouchType.TOUCH_END, this.handleTap, this);
    else this.node.off(TouchType.TOUCH_END, this.handleTap, this);
  }

  private handleTap(touch: EventTouch): void {
    const segment = this.segmentAt(touch.locationIn(this.node));
    const event = segment?.event;
    if (!event?.click) return;
    if (this.segmentAt(touch.startIn(this.node)) !== segment) return;
    for (const component of [...this.node.components]) {
      const method: unknown = Reflect.get(component, event.click);
      if (typeof method === 'function') method.call(component, touch, event.param ?? '');
    }
  }

  private segmentAt(point: Point): RichSegment | undefined {
    const { node, flow } = this;
    const x = point.x + node.anchorX * node.width;
    const y = (1 - node.anchorY) * node.height - point.y;
    return flow.segments.find((segment, i) => {
      const place = this.places[i];
      return x >= place.x && x < place.x + segment.width && y >= place.top && y < place.top + place.height;
    });
  }
}

/** Places a picture on its line. The anchor of the picture's node decides which edge of the line it aligns with. */
function placeImage({ node, offset }: ImageSegment, left: number, top: number, place: Place): void {
  const numbers = (offset ?? '').split(',').map((part) => Number.parseFloat(part) || 0);
  const [right, up] = numbers.length > 1 ? numbers : [0, numbers[0]];
  node.setPosition(left + place.x + right, top - place.top - (1 - node.anchorY) * place.height + up);
}
