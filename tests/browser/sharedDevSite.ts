import { inject } from 'vitest';
import type { ServerOptions } from '#server/startServer';
import { showSite } from '../../tools/run/devSite';

/**
 * Options for a server that shows the current sources, as `devSite` returns them. All test files use the same site, so
 * they must not change its files. The first call of a run has it built.
 */
export async function sharedDevSite(): Promise<Partial<ServerOptions>> {
  const reply = await fetch(inject('devSite'));
  const text = await reply.text();
  if (!reply.ok) throw new Error(text);
  return showSite(text);
}
