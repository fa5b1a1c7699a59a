import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin, Rolldown } from 'vite';
import { icon } from '../../art/icons.ts';

/** Dynamic imports in the bundled code. */
const DYNAMIC_IMPORT = /\bimport\((["'`])(\.\.?\/[^"'`]+\.js)\1\)/g;
const ENTRY = /<script type="module"[^>]*\ssrc="([^"]+)"[^>]*><\/script>/;
/** An element that shows a drawing of the icon set, which is inlined in the page. */
const ICON = /(data-icon="([\w-]+)">)/g;
const ICON_SIZE = 56;
const HOST = /<script[^>]*\sdata-host\s[^>]*src="([^"]+)"[^>]*><\/script>/;

/** A script and all its static imports. */
function withImports(file: string, bundle: Rolldown.OutputBundle, seen = new Set<string>()): Set<string> {
  const chunk = bundle[file];
  if (chunk?.type !== 'chunk' || seen.has(file)) return seen;
  seen.add(file);
  for (const other of chunk.imports) withImports(other, bundle, seen);
  return seen;
}

/** Inlines `boot.js` in the page and lets it load all scripts. */
export function pagePlugin(): Plugin {
  return {
    name: 'page-boot',
    apply: 'build',
    generateBundle(_options, bundle) {
      for (const chunk of Object.values(bundle)) {
        if (chunk.type === 'chunk')
          chunk.code = chunk.code.replace(DYNAMIC_IMPORT, 'window.loadCode("$2",import.meta.url)');
      }
    },
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle = {} }) {
        const boot = readFileSync(join(import.meta.dirname, 'boot.js'), 'utf8');
        const [, entry] = ENTRY.exec(html) ?? [];
        if (!entry) return html;
        const host = HOST.exec(html)?.[1];
        const call = `boot(${[entry, host]
          .filter(Boolean)
          .map((name) => JSON.stringify(name))
          .join(', ')});`;
        const first = [...withImports(entry.replace(/^\.\//, ''), bundle)];
        const ahead = first.map((file) => `<link rel="modulepreload" crossorigin href="./${file}">\n`);
        return html
          .replace(HOST, '')
          .replace(ICON, (_, start, name) => start + icon(name, 0, 0, ICON_SIZE))
          .replace(/<link rel="modulepreload"[^>]*>\s*/g, '')
          .replace(ENTRY, '')
          .replace('</head>', () => `${ahead.join('')}</head>`)
          .replace('</body>', () => `<script>\n${boot}${call}\n</script>\n</body>`);
      },
    },
  };
}
