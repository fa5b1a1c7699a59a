import { md5 as digest } from 'js-md5';

/** The MD5 of bytes, or of a text in UTF-8, in lowercase hexadecimal. */
export function md5(value: string | Uint8Array): string {
  return digest(value);
}
