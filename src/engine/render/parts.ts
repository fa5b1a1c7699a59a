import {
  AlphaMask,
  BufferImageSource,
  CanvasSource,
  ColorMask,
  extensions,
  FilterPipe,
  FilterSystem,
  ImageSource,
  StencilMask,
  Texture,
  textureFrom,
} from 'pixi.js';

// What we use of the drawing library without naming it where we do. All else starts with the first class that needs it.
extensions.add(AlphaMask, ColorMask, StencilMask, ImageSource, CanvasSource, BufferImageSource);
extensions.add(FilterSystem, FilterPipe);
// The skeleton runtime looks for it there.
Texture.from = textureFrom;
