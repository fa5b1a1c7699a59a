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

// Parts of the drawing library that the engine uses without importing them elsewhere. Others register on import.
extensions.add(AlphaMask, ColorMask, StencilMask, ImageSource, CanvasSource, BufferImageSource);
extensions.add(FilterSystem, FilterPipe);
// The skeleton runtime calls this function.
Texture.from = textureFrom;
