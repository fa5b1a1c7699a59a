import { BitmapFont, bitmapFontTextParser, bitmapFontXMLStringParser, Cache } from 'pixi.js';
import type { Decoders } from './Decoders';

/** Makes a font of pictures known under a name, from its description in either of its forms. */
export const readBitmapFont: Decoders['bitmapFont'] = async (family, text, loadPage) => {
  const parser = bitmapFontTextParser.test(text) ? bitmapFontTextParser : bitmapFontXMLStringParser;
  const data = parser.parse(text);
  const textures = await Promise.all(data.pages.map(({ file }) => loadPage(file)));
  // Bitmap texts look their font up here, under this form of its name.
  Cache.set(`${family}-bitmap`, new BitmapFont({ data, textures }, family));
};
