import { request as ask, createServer, type IncomingMessage, type Server } from 'node:http';
import { type AddressInfo, connect } from 'node:net';

/** A proxy between a page and its server that loses some requests, each of them once. */
export class LossyLine {
  /** All requested paths, in the order of their first requests. */
  readonly requested = new Set<string>();
  /** Paths whose next request gets lost. */
  private readonly losing = new Set<string>();
  /** While set, all requests for matching paths get lost. */
  cut: RegExp | undefined;
  /** Whether answers say nothing about caching. Browsers then keep files for a tenth of their age. */
  hidesCaching = false;

  private constructor(private readonly server: Server) {}

  static async open(target: number): Promise<LossyLine> {
    const server = createServer();
    const line = new LossyLine(server);
    server.on('request', (request: IncomingMessage, response) => {
      if (line.loses(request)) {
        request.socket.destroy();
        return;
      }
      const { method, headers, url: path } = request;
      const passed = ask({ host: '127.0.0.1', port: target, method, headers, path }, (answer) => {
        if (line.hidesCaching) {
          delete answer.headers['cache-control'];
          answer.headers['last-modified'] = new Date(0).toUTCString();
        }
        response.writeHead(answer.statusCode ?? 502, answer.headers);
        answer.pipe(response);
      });
      passed.on('error', () => request.socket.destroy());
      request.pipe(passed);
    });
    server.on('upgrade', (request: IncomingMessage, socket, head) => {
      if (line.loses(request)) {
        socket.destroy();
        return;
      }
      const upstream = connect(target, '127.0.0.1', () => {
        const headers = request.rawHeaders.flatMap((name, i, all) =>
          i % 2 ? [] : [`${name}: ${all[i + 1]}`],
        );
        upstream.write(`${request.method} ${request.url} HTTP/1.1\r\n${headers.join('\r\n')}\r\n\r\n`);
        upstream.write(head);
        socket.pipe(upstream).pipe(socket);
      });
      socket.on('error', () => upstream.destroy());
      upstream.on('error', () => socket.destroy());
    });
    await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
    return line;
  }

  get address(): string {
    return `http://127.0.0.1:${(this.server.address() as AddressInfo).port}/`;
  }

  /** Loses the next request for each of these paths. */
  lose(paths: Iterable<string>): void {
    for (const path of paths) this.losing.add(path);
  }

  close(): void {
    this.server.closeAllConnections();
    this.server.close();
  }

  /** Whether to lose this request, which is also noted. Services share a path, so their `action` is part of it. */
  private loses({ url = '' }: IncomingMessage): boolean {
    const { pathname, searchParams } = new URL(url, 'http://host');
    const path = `${pathname}${searchParams.has('action') ? `?${searchParams.get('action')}` : ''}`;
    this.requested.add(path);
    return this.cut?.test(path) || this.losing.delete(path);
  }
}
