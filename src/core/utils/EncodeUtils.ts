const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

/** Base64 over UTF-8 texts. */
export class EncodeUtils {
  /** Blanks and line breaks are skipped; any other character that isn't Base64 throws. */
  static decodeBase64(text: string): string {
    let bytes = '';
    let bits = 0;
    let count = 0;
    let padding = 0;
    for (const char of text) {
      if (' \n\r\t'.includes(char)) continue;
      const value = char === '=' ? 0 : ALPHABET.indexOf(char);
      if (value < 0) throw new Error(`Error:无效编码：${char}`);
      if (char === '=') padding++;
      else if (padding && value) throw new Error('Error:编码格式错误！');
      bits = (bits << 6) | value;
      if (++count % 4) continue;
      bytes += String.fromCharCode(bits >> 16, (bits >> 8) & 255, bits & 255);
      bits = 0;
    }
    if (bits) throw new Error('Error:编码数据长度错误');
    if (padding > 2) throw new Error('Error:编码格式错误！');
    return EncodeUtils.decodeUTF8string(bytes.slice(0, bytes.length - padding));
  }

  static encodeBase64(text: string): string {
    return btoa(Array.from(new TextEncoder().encode(text), (byte) => String.fromCharCode(byte)).join(''));
  }

  /** Reads a text whose characters stand for the bytes of UTF-8. Invalid bytes throw. */
  static decodeUTF8string(bytes: string): string {
    return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(
      Uint8Array.from(bytes, (char) => char.charCodeAt(0)),
    );
  }
}
