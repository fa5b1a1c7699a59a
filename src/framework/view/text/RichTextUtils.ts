/** Styles for `decorateLabel`, by the names of their tags. */
export enum RichTextStyle {
  Color = 'color',
}

/** Builds rich texts. Parameters are inserted as rich text too, so texts from outside must be escaped first. */
export class RichTextUtils {
  /** A text with an optional size and colour. */
  static getText(text: string, size?: number, color?: string): string {
    const colored = color ? `<color=${color}>${text}</color>` : text;
    return size ? `<size=${size}>${colored}</size>` : colored;
  }

  /** A picture within the text. `align` is "top", "center" or "bottom". */
  static getImage(path: string, align: string, width: number, height: number): string {
    return `<img src="${path}" imageAlign=${align} width=${width} height=${height} />`;
  }

  static decorateLabel(style: RichTextStyle, text: string, [value]: readonly string[]): string {
    return `<${style}=${value}>${text}</${style}>`;
  }
}
