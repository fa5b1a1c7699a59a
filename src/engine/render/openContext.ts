import { DOMAdapter, getMaxFragmentPrecision } from 'pixi.js';

interface Drawing {
  canvas: HTMLCanvasElement;
  /** Nothing where the browser can't draw. */
  context: WebGL2RenderingContext | undefined;
}

/** Opens the page's one drawing context. The library would open another, only to ask it how exactly shaders count. */
export function openContext(): Drawing {
  const canvas = document.createElement('canvas');
  const wishes: WebGLContextAttributes = {
    alpha: false,
    antialias: false,
    stencil: true,
    powerPreference: 'high-performance',
  };
  const context = (canvas.getContext('webgl2', wishes) ?? canvas.getContext('webgl', wishes)) as
    | WebGL2RenderingContext
    | undefined;
  if (context) answerFor(context);
  return { canvas, context };
}

/** The library asks once and keeps the answer. This context counts as lost, so that it serves nothing else. */
function answerFor(context: WebGL2RenderingContext): void {
  const { FRAGMENT_SHADER, HIGH_FLOAT } = context;
  const getShaderPrecisionFormat = context.getShaderPrecisionFormat.bind(context);
  const answers = { FRAGMENT_SHADER, HIGH_FLOAT, getShaderPrecisionFormat, isContextLost: () => true };
  const adapter = DOMAdapter.get();
  DOMAdapter.set({ ...adapter, createCanvas: () => ({ getContext: () => answers }) as never });
  getMaxFragmentPrecision();
  DOMAdapter.set(adapter);
}
