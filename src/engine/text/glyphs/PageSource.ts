import { ExtensionType, extensions, type GlTexture, TextureSource } from 'pixi.js';

/** A canvas of which mostly only a small part is new: that part alone is sent to the device. */
export class PageSource extends TextureSource<HTMLCanvasElement> {
  override uploadMethodId = 'glyph-page';
  private left = Number.POSITIVE_INFINITY;
  private top = Number.POSITIVE_INFINITY;
  private right = 0;
  private bottom = 0;

  constructor(
    canvas: HTMLCanvasElement,
    private readonly context: CanvasRenderingContext2D,
  ) {
    super({ resource: canvas, width: canvas.width, height: canvas.height });
  }

  /** Notes that a part has changed. */
  touch(x: number, y: number, width: number, height: number): void {
    this.left = Math.min(this.left, x);
    this.top = Math.min(this.top, y);
    this.right = Math.max(this.right, x + width);
    this.bottom = Math.max(this.bottom, y + height);
  }

  /** What has changed since the last call. */
  takeChange(): { x: number; y: number; data: ImageData } | undefined {
    const { left, top, right, bottom } = this;
    this.left = this.top = Number.POSITIVE_INFINITY;
    this.right = this.bottom = 0;
    if (right <= left) return undefined;
    return { x: left, y: top, data: this.context.getImageData(left, top, right - left, bottom - top) };
  }
}

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: 'glyph-page' },
  upload(source: PageSource, texture: GlTexture, gl: WebGL2RenderingContext): void {
    const { target, format, type } = texture;
    const change = source.takeChange();
    if (texture.width !== source.pixelWidth) {
      gl.texImage2D(target, 0, texture.internalFormat, format, type, source.resource);
      texture.width = source.pixelWidth;
      texture.height = source.pixelHeight;
    } else if (change) {
      gl.texSubImage2D(target, 0, change.x, change.y, format, type, change.data);
    }
  },
});
