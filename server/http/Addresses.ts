import type { IncomingMessage } from 'node:http';
import { isIP } from 'node:net';
import { hostname } from 'node:os';

/** Knows by which addresses players reach a server, and refuses the pages of other sites. */
export class Addresses {
  /** Host names accepted besides IP addresses. A foreign page could use any other name that resolves to this machine. */
  private readonly names: ReadonlySet<string>;
  private lastRefused = '';

  /** `host`: where the server listens. `fixed`: the address that players open if a proxy or a tunnel leads here. */
  constructor(
    host: string,
    private readonly fixed: URL | undefined,
    private readonly log: (line: string) => void,
  ) {
    const machine = hostname().toLowerCase();
    const names = ['localhost', machine, `${machine}.local`, host.toLowerCase()];
    this.names = new Set(fixed ? [...names, fixed.hostname] : names);
  }

  /** The address by which the client of a request reaches the server. */
  of({ headers, socket }: IncomingMessage): URL {
    if (this.fixed) return this.fixed;
    const { host, 'x-forwarded-proto': scheme, 'x-forwarded-host': outerHost } = headers;
    if (!this.isAccepted(host)) return new URL(`http://127.0.0.1:${socket.localPort}`);
    // Sent by proxies that name this server as the host. Pages can't add headers to requests to another site. Only
    // encrypted addresses are accepted, as a foreign page can have any other name lead to a proxy.
    const outer = `${scheme}://${outerHost}`;
    return new URL(/^(https|wss):\/\/./.test(outer) && URL.canParse(outer) ? outer : `http://${host}`);
  }

  /** Whether a request must be refused. Logs the page that it comes from, and how to accept it. */
  refuses(request: IncomingMessage): boolean {
    if (!this.isForeign(request)) return false;
    const { host, referer = `http://${host}`, origin = referer } = request.headers;
    const page = URL.canParse(origin) ? new URL(origin).origin : 'an unknown address';
    if (page !== this.lastRefused)
      this.log(`Refused a page at ${page}. If players open the game there, start it with --address ${page}`);
    this.lastRefused = page;
    return true;
  }

  /**
   * Whether a request comes from a foreign page. Browsers name the page in one of three headers. A page can suppress
   * some of them, but not all signs of a browser. Requests of other programs are allowed.
   */
  private isForeign(request: IncomingMessage): boolean {
    const { host, origin, referer, 'sec-fetch-site': site, 'user-agent': agent = '' } = request.headers;
    const isOwn = (address: string) => {
      if (!URL.canParse(address)) return false;
      const page = new URL(address).host;
      return page === this.of(request).host || (page === host && this.isAccepted(host));
    };
    if (origin !== undefined) return !isOwn(origin);
    if (referer !== undefined && !isOwn(referer)) return true;
    // Sent only over secure connections: to this machine, or encrypted. "none" is an address entered by the user.
    if (site !== undefined) return (site !== 'same-origin' && site !== 'none') || !this.isAccepted(host);
    return referer === undefined && agent.startsWith('Mozilla/');
  }

  private isAccepted(host = ''): boolean {
    if (!/^[\w.:[\]-]+$/.test(host) || !URL.canParse(`http://${host}`)) return false;
    const name = new URL(`http://${host}`).hostname;
    return this.names.has(name) || isIP(name.replace(/^\[|\]$/g, '')) > 0;
  }
}
