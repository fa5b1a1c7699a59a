import { BitmapFont, bitmapFontTextParser, bitmapFontXMLStringParser, Cache } from 'pixi.js';
import type { Decoders } from './Decoders';

/** Registers a bitmap font under a name. Its description may be plain text or XML. */
export const readBitmapFont: Decoders['bitmapFont'] = async (family, text, loadPage) => {
  const parser = bitmapFontTextParser.test(text) ? bitmapFontTextParser : bitmapFontXMLStringParser;
  const data = parser.parse(text);
  const textures = await Promise.all(data.pages.map(({ file }) => loadPage(file)));
  // Bitmap texts look their font up here, under this form of its name.
  Cache.set(`${family}-bitmap`, new BitmapFont({ data, textures }, family));
};
