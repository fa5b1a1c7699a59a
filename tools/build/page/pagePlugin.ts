import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';

/** What a bundle brings in by itself when it is needed. */
const LAZY = /\bimport\((["'`])(\.\.?\/[^"'`]+\.js)\1\)/g;
const ENTRY = /<script type="module"[^>]*\ssrc="([^"]+)"[^>]*><\/script>/;
const HOST = /<script[^>]*\sdata-host\s[^>]*src="([^"]+)"[^>]*><\/script>/;

/** Lets the page's own boot bring every script, first and late ones. */
export function pagePlugin(): Plugin {
  return {
    name: 'page-boot',
    apply: 'build',
    generateBundle(_options, bundle) {
      for (const chunk of Object.values(bundle)) {
        if (chunk.type === 'chunk') chunk.code = chunk.code.replace(LAZY, 'loadCode("$2",import.meta.url)');
      }
    },
    transformIndexHtml: {
      order: 'post',
      handler(html) {
        const boot = readFileSync(join(import.meta.dirname, 'boot.js'), 'utf8');
        const [, entry] = ENTRY.exec(html) ?? [];
        if (!entry) return html;
        const host = HOST.exec(html)?.[1];
        const call = `boot(${[entry, host]
          .filter(Boolean)
          .map((name) => JSON.stringify(name))
          .join(', ')});`;
        return html
          .replace(HOST, '')
          .replace(/<link rel="modulepreload"[^>]*>\s*/g, '')
          .replace(ENTRY, '')
          .replace('</body>', () => `<script>\n${boot}${call}\n</script>\n</body>`);
      },
    },
  };
}
