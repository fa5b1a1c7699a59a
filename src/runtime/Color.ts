const words: Record<string, number> = {
  white: 0xffffff,
  black: 0x000000,
  red: 0xff0000,
  green: 0x00ff00,
  blue: 0x0000ff,
  yellow: 0xffff00,
  gray: 0x808080,
  grey: 0x808080,
  orange: 0xffa500,
  purple: 0x800080,
  cyan: 0x00ffff,
};

/** Red, green, blue and alpha, each 0 to 255. Colours are immutable. */
export class Color {
  static readonly WHITE = new Color(255, 255, 255);
  static readonly BLACK = new Color(0, 0, 0);

  constructor(
    readonly r: number,
    readonly g: number,
    readonly b: number,
    readonly a = 255,
  ) {}

  /** Takes a colour, 0xRRGGBB, "#RRGGBB", "#RRGGBBAA", "RRGGBB", "0xRRGGBB" or a plain colour word. */
  static from(value: Color | number | string): Color {
    if (value instanceof Color) return value;
    if (typeof value === 'number') return new Color((value >> 16) & 255, (value >> 8) & 255, value & 255);
    const text = value.trim().toLowerCase();
    const hex = text.replace(/^(#|0x)/, '');
    const digits = hex.length === 3 ? hex.replace(/./g, '$&$&') : hex;
    if (/^[0-9a-f]{6}([0-9a-f]{2})?$/.test(digits)) {
      const color = Color.from(Number.parseInt(digits.slice(0, 6), 16));
      return digits.length === 8 ? color.withAlpha(Number.parseInt(digits.slice(6), 16)) : color;
    }
    return Color.from(words[text] ?? 0xffffff);
  }

  /** 0xRRGGBB. */
  get rgb(): number {
    return (this.r << 16) | (this.g << 8) | this.b;
  }

  /** "#rrggbb". */
  get hex(): string {
    return `#${this.rgb.toString(16).padStart(6, '0')}`;
  }

  withAlpha(a: number): Color {
    return new Color(this.r, this.g, this.b, a);
  }

  equals(other: Color): boolean {
    return this.rgb === other.rgb && this.a === other.a;
  }
}
