import { ExtensionType, extensions, type GlTexture, TextureSource } from 'pixi.js';
import type { Slot } from './PageSpace';

/** A canvas texture that uploads only the parts that have changed. */
export class PageSource extends TextureSource<HTMLCanvasElement> {
  override uploadMethodId = 'glyph-page';
  private changes: Slot[] = [];

  constructor(
    canvas: HTMLCanvasElement,
    private readonly context: CanvasRenderingContext2D,
  ) {
    super({ resource: canvas, width: canvas.width, height: canvas.height });
  }

  /** Marks a part as changed. */
  markChanged(part: Slot): void {
    this.changes.push(part);
  }

  /** Returns the parts that have changed since the last call, as one piece unless they lie far apart. */
  takeChanges(): readonly Slot[] {
    const { changes } = this;
    this.changes = [];
    if (changes.length < 2) return changes;
    const x = Math.min(...changes.map((part) => part.x));
    const y = Math.min(...changes.map((part) => part.y));
    const width = Math.max(...changes.map((part) => part.x + part.width)) - x;
    const height = Math.max(...changes.map((part) => part.y + part.height)) - y;
    const changed = changes.reduce((sum, part) => sum + part.width * part.height, 0);
    return width * height > changed * 4 ? changes : [{ x, y, width, height }];
  }

  pixels({ x, y, width, height }: Slot): ImageData {
    return this.context.getImageData(x, y, width, height);
  }
}

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: 'glyph-page' },
  upload(source: PageSource, texture: GlTexture, gl: WebGL2RenderingContext): void {
    const { target, format, type } = texture;
    const changes = source.takeChanges();
    if (texture.width !== source.pixelWidth) {
      gl.texImage2D(target, 0, texture.internalFormat, format, type, source.resource);
      texture.width = source.pixelWidth;
      texture.height = source.pixelHeight;
      return;
    }
    for (const part of changes)
      gl.texSubImage2D(target, 0, part.x, part.y, format, type, source.pixels(part));
  },
});
