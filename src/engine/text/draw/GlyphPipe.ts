import { ExtensionType, extensions, type InstructionSet, type Renderer, type RenderPipe } from 'pixi.js';
import { SHOWN } from '../../scene/Picture';
import type { TextView } from './TextView';

/** Hands texts to the library's batch, where they are drawn together with pictures. */
class GlyphPipe implements RenderPipe<TextView> {
  static readonly extension = { type: [ExtensionType.WebGLPipes], name: 'glyphs' } as const;

  constructor(private readonly renderer: Renderer) {}

  addRenderable(view: TextView, instructions: InstructionSet): void {
    view.isRebuilt = false;
    for (const layer of view.layers) this.renderer.renderPipes.batch.addToBatch(layer, instructions);
  }

  updateRenderable({ layers, isRebuilt }: TextView): void {
    // One that has grown would write over its neighbours.
    if (isRebuilt) return;
    for (const layer of layers) layer._batcher.updateElement(layer);
  }

  /** Whether the scene's drawing has to be rebuilt. Hidden texts join it when they show. */
  validateRenderable(view: TextView): boolean {
    return view.isRebuilt && view.globalDisplayStatus === SHOWN;
  }
}

extensions.add(GlyphPipe);
