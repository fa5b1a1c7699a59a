const decoder = new TextDecoder('utf-8', { ignoreBOM: true });
/** Number of bytes up to which reading a text in a loop is faster than calling the decoder. */
const SHORT_TEXT = 64;

/** Reads UTF-8. Invalid bytes become U+FFFD, so that a name that was cut doesn't make the whole message invalid. */
export function readText(bytes: Uint8Array, start: number, end: number): string {
  if (end - start > SHORT_TEXT) return decoder.decode(bytes.subarray(start, end));
  let text = '';
  let i = start;
  // A call or concatenation takes as long as several letters, so ASCII letters are read eight and four at a time.
  for (; i + 7 < end; i += 8) {
    const a = bytes[i];
    const b = bytes[i + 1];
    const c = bytes[i + 2];
    const d = bytes[i + 3];
    const e = bytes[i + 4];
    const f = bytes[i + 5];
    const g = bytes[i + 6];
    const h = bytes[i + 7];
    if ((a | b | c | d | e | f | g | h) > 127) return text + readLetters(bytes, i, end);
    text += String.fromCharCode(a, b, c, d, e, f, g, h);
  }
  if (i + 3 < end) {
    const a = bytes[i];
    const b = bytes[i + 1];
    const c = bytes[i + 2];
    const d = bytes[i + 3];
    if ((a | b | c | d) > 127) return text + readLetters(bytes, i, end);
    text += String.fromCharCode(a, b, c, d);
    i += 4;
  }
  if (i === end) return text;
  const a = bytes[i];
  const b = i + 1 < end ? bytes[i + 1] : 0;
  const c = i + 2 < end ? bytes[i + 2] : 0;
  if ((a | b | c) > 127) return text + readLetters(bytes, i, end);
  if (i + 1 === end) return text + String.fromCharCode(a);
  return text + (i + 2 === end ? String.fromCharCode(a, b) : String.fromCharCode(a, b, c));
}

/** Reads one letter at a time. Nearly all letters beyond ASCII are Chinese, with three bytes each. */
function readLetters(bytes: Uint8Array, start: number, end: number): string {
  let text = '';
  for (let i = start; i < end; i++) {
    const a = bytes[i];
    if (a < 128) {
      text += String.fromCharCode(a);
      continue;
    }
    const b = bytes[i + 1];
    const c = bytes[i + 2];
    const three = a > 0xe0 && a < 0xf0 && a !== 0xed && i + 2 < end;
    if (!three || (b & 0xc0) !== 0x80 || (c & 0xc0) !== 0x80)
      return text + decoder.decode(bytes.subarray(i, end));
    text += String.fromCharCode(((a & 15) << 12) | ((b & 63) << 6) | (c & 63));
    i += 2;
  }
  return text;
}
