import type { IncomingMessage } from 'node:http';
import { isIP } from 'node:net';
import { hostname } from 'node:os';

const machine = hostname().toLowerCase();

/** The names under which pages may speak to us, besides plain addresses. Any other one could be a stranger's that leads here. */
export const ownNames = new Set(['localhost', machine, `${machine}.local`]);

/** The name by which the client has reached us. */
export function hostOf({ headers, socket }: IncomingMessage): string {
  const host = headers.host ?? '';
  const isGood = /^[\w.:[\]-]+$/.test(host) && URL.canParse(`http://${host}`);
  return isGood && isOurs(host) ? host : `127.0.0.1:${socket.localPort}`;
}

function isOurs(host: string): boolean {
  const name = new URL(`http://${host}`).hostname;
  return ownNames.has(name) || isIP(name.replace(/^\[|\]$/g, '')) > 0;
}

/**
 * Whether a page from elsewhere has sent a request. Browsers name the page in one of three headers; a foreign one can
 * withhold some of them, but not all the signs of a browser. Programs without a page may ask as they like.
 */
export function isForeign(request: IncomingMessage): boolean {
  const { host, origin, referer, 'sec-fetch-site': site, 'user-agent': agent = '' } = request.headers;
  const isOwn = (address: string) =>
    URL.canParse(address) && new URL(address).host === new URL(`http://${hostOf(request)}`).host;
  if (origin !== undefined) return !isOwn(origin);
  // Browsers tell it only where the line is safe: on this machine, or encrypted. "none": typed by a person.
  if (site !== undefined) return (site !== 'same-origin' && site !== 'none') || host !== hostOf(request);
  return referer !== undefined ? !isOwn(referer) : agent.startsWith('Mozilla/');
}
