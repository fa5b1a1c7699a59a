import {
  Buffer,
  BufferUsage,
  colorBitGl,
  compileHighShaderGlProgram,
  Geometry,
  generateTextureBatchBitGl,
  getBatchSamplersUniformGroup,
  roundPixelsBitGl,
  Shader,
} from 'pixi.js';

/** 32-bit words per vertex: position (2), texture coordinates (2), tint, shade, texture id with rounding flag. */
export const VERTEX_SIZE = 7;

/** The shade: its RGB is a colour that dark parts take on, its alpha how grey the whole becomes. */
const shadeBit = {
  name: 'shade-bit',
  vertex: {
    header: 'in vec4 aShade; out vec4 vShade;',
    main: 'vShade = aShade;',
  },
  fragment: {
    header: 'in vec4 vShade;',
    end: `
      if (vShade != vec4(0.)) {
        finalColor.rgb += (outColor.a - outColor.rgb) * vShade.rgb * vColor.a;
        finalColor.rgb = mix(finalColor.rgb, vec3(dot(finalColor.rgb, vec3(0.299, 0.587, 0.114))), vShade.a);
      }
    `,
  },
};

let shared: { shader: Shader; maxTextures: number } | undefined;

export function lookShader(maxTextures: number): Shader {
  if (shared?.maxTextures === maxTextures) return shared.shader;
  const bits = [colorBitGl, shadeBit, generateTextureBatchBitGl(maxTextures), roundPixelsBitGl];
  const shader = new Shader({
    glProgram: compileHighShaderGlProgram({ name: 'look-batch', bits }),
    resources: { batchSamplers: getBatchSamplersUniformGroup(maxTextures) },
  });
  shared = { shader, maxTextures };
  return shader;
}

export function lookGeometry(): Geometry {
  const usage = BufferUsage.COPY_DST;
  const buffer = new Buffer({
    data: new Float32Array(1),
    usage: BufferUsage.VERTEX | usage,
    shrinkToFit: false,
  });
  const indexBuffer = new Buffer({
    data: new Uint32Array(1),
    usage: BufferUsage.INDEX | usage,
    shrinkToFit: false,
  });
  const stride = VERTEX_SIZE * 4;
  return new Geometry({
    attributes: {
      aPosition: { buffer, format: 'float32x2', stride, offset: 0 },
      aUV: { buffer, format: 'float32x2', stride, offset: 8 },
      aColor: { buffer, format: 'unorm8x4', stride, offset: 16 },
      aShade: { buffer, format: 'unorm8x4', stride, offset: 20 },
      aTextureIdAndRound: { buffer, format: 'uint16x2', stride, offset: 24 },
    },
    indexBuffer,
  });
}
