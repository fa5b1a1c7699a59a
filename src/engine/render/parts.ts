import {
  AlphaMask,
  BufferImageSource,
  CanvasSource,
  ColorMask,
  extensions,
  ImageSource,
  StencilMask,
  Texture,
  textureFrom,
} from 'pixi.js';
import 'pixi.js/filters';

// What we use of the drawing library without naming it where we do. All else starts with the first class that needs it.
extensions.add(AlphaMask, ColorMask, StencilMask, ImageSource, CanvasSource, BufferImageSource);
// Skeletons make their textures by it.
Texture.from = textureFrom;
