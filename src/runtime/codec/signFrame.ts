import { md5 } from '../Digest';

/** Cached signatures by prefix, then by module, command and ssid. Few different ones are sent again and again. */
const cache = new Map<string, Map<number, string>>();

/** The signature proves to the server that a genuine client wrote the frame. */
export function signFrame(prefix: string, module: number, cmd: number, ssid: number): string {
  const signatures = cache.get(prefix) ?? new Map<number, string>();
  cache.set(prefix, signatures);
  const key = (module * 0x10000 + cmd) * 0x100 + ssid;
  const signature = signatures.get(key) ?? md5(`${prefix}${module}${cmd}${ssid}`);
  signatures.set(key, signature);
  return signature;
}
