/** Styles that `decorateLabel` knows, each by the tag that gives it. */
export enum RichTextStyle {
  Color = 'color',
}

/** Puts rich texts together. The parts are rich texts too: what comes from outside must be escaped before. */
export class RichTextUtils {
  /** One run in a size and a colour, each only when it is given. */
  static getText(text: string, size?: number, color?: string): string {
    const colored = color ? `<color=${color}>${text}</color>` : text;
    return size ? `<size=${size}>${colored}</size>` : colored;
  }

  /** A picture on the line. `align` is "top", "center" or "bottom". */
  static getImage(path: string, align: string, width: number, height: number): string {
    return `<img src="${path}" imageAlign=${align} width=${width} height=${height} />`;
  }

  static decorateLabel(style: RichTextStyle, text: string, [value]: readonly string[]): string {
    return `<${style}=${value}>${text}</${style}>`;
  }
}
