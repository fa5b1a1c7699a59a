import type { IncomingMessage } from 'node:http';
import { isIP } from 'node:net';
import { hostname } from 'node:os';

const machine = hostname().toLowerCase();

/** Host names accepted besides IP addresses. A foreign page could use any other name that resolves to this machine. */
export const ownNames = new Set(['localhost', machine, `${machine}.local`]);

/** Host name and port that the client has used, or this machine's if the name isn't accepted. */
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
 * Whether a request comes from a foreign page. Browsers name the page in one of three headers. A page can suppress some
 * of them, but not all signs of a browser. Requests of other programs are allowed.
 */
export function isForeign(request: IncomingMessage): boolean {
  const { host, origin, referer, 'sec-fetch-site': site, 'user-agent': agent = '' } = request.headers;
  const isOwn = (address: string) =>
    URL.canParse(address) && new URL(address).host === new URL(`http://${hostOf(request)}`).host;
  if (origin !== undefined) return !isOwn(origin);
  // Sent only over secure connections: to this machine, or encrypted. "none" is an address entered by the user.
  if (site !== undefined) return (site !== 'same-origin' && site !== 'none') || host !== hostOf(request);
  return referer !== undefined ? !isOwn(referer) : agent.startsWith('Mozilla/');
}
