import { DOMAdapter, getMaxFragmentPrecision } from 'pixi.js';

interface Drawing {
  canvas: HTMLCanvasElement;
  /** Undefined if the browser can't draw. */
  context: WebGL2RenderingContext | undefined;
}

/** Opens the page's only drawing context. The library would open a second one, just to read the shader precision. */
export function openContext(): Drawing {
  const canvas = document.createElement('canvas');
  const attributes: WebGLContextAttributes = {
    alpha: false,
    antialias: false,
    stencil: true,
    powerPreference: 'high-performance',
  };
  const context = (canvas.getContext('webgl2', attributes) ?? canvas.getContext('webgl', attributes)) as
    | WebGL2RenderingContext
    | undefined;
  if (context) primeShaderPrecision(context);
  return { canvas, context };
}

/**
 * Lets the library read the shader precision from this context; it asks only once and caches the result. The context
 * reports that it is lost, so that the library uses it for nothing else.
 */
function primeShaderPrecision(context: WebGL2RenderingContext): void {
  const { FRAGMENT_SHADER, HIGH_FLOAT } = context;
  const getShaderPrecisionFormat = context.getShaderPrecisionFormat.bind(context);
  const answers = { FRAGMENT_SHADER, HIGH_FLOAT, getShaderPrecisionFormat, isContextLost: () => true };
  const adapter = DOMAdapter.get();
  DOMAdapter.set({ ...adapter, createCanvas: () => ({ getContext: () => answers }) as never });
  getMaxFragmentPrecision();
  DOMAdapter.set(adapter);
}
