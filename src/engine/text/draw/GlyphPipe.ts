import { ExtensionType, extensions, type InstructionSet, type Renderer, type RenderPipe } from 'pixi.js';
import { FULLY_SHOWN } from '../../scene/Picture';
import type { TextView } from './TextView';

/** Adds texts to the library's batch, where they are drawn together with pictures. */
class GlyphPipe implements RenderPipe<TextView> {
  static readonly extension = { type: [ExtensionType.WebGLPipes], name: 'glyphs' } as const;

  constructor(private readonly renderer: Renderer) {}

  addRenderable(view: TextView, instructions: InstructionSet): void {
    view.isRebuilt = false;
    for (const layer of view.layers) this.renderer.renderPipes.batch.addToBatch(layer, instructions);
  }

  updateRenderable({ layers, isRebuilt }: TextView): void {
    // A text that has grown would write beyond its place in the batch.
    if (isRebuilt) return;
    for (const layer of layers) layer._batcher.updateElement(layer);
  }

  /** Whether the library must rebuild its list of things to draw. Hidden texts join the list when they show. */
  validateRenderable(view: TextView): boolean {
    return view.isRebuilt && view.globalDisplayStatus === FULLY_SHOWN;
  }
}

extensions.add(GlyphPipe);
