import { readFileSync } from 'node:fs';
import { join, posix } from 'node:path';
import type { Plugin, Rolldown } from 'vite';
import { icon } from '../../art/icons.ts';

/** Dynamic imports in the bundled code. */
const DYNAMIC_IMPORT = /\bimport\((["'`])(\.\.?\/[^"'`]+\.js)\1\)/g;
/** Paths of prefabs in a screen's code. */
const PREFAB = /["'`]([\w-]+\/prefabs\/[\w/-]+)["'`]/g;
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

/** The scripts of prefabs, by their paths as screens name them, such as "task/prefabs/taskPanel". */
function prefabScripts(bundle: Rolldown.OutputBundle): Map<string, string> {
  const files = new Map<string, string>();
  for (const chunk of Object.values(bundle)) {
    const module = chunk.type === 'chunk' && chunk.facadeModuleId;
    const [, path] = /\/assets\/([\w-]+\/prefabs\/.+)\.ts$/.exec(module || '') ?? [];
    if (path) files.set(path, chunk.fileName);
  }
  return files;
}

/**
 * Lets `boot.js` load what a script imports dynamically. The calls name all scripts that are needed, also for the prefabs
 * that a screen names, except those that the importing script has loaded. Otherwise the page would learn of them one after
 * another, from each other's code.
 */
function replaceImports(
  chunk: Rolldown.OutputChunk,
  bundle: Rolldown.OutputBundle,
  prefabs: ReadonlyMap<string, string>,
): string {
  const folder = posix.dirname(chunk.fileName);
  const loaded = withImports(chunk.fileName, bundle);
  return chunk.code.replace(DYNAMIC_IMPORT, (_call, _quote, name: string) => {
    const file = posix.join(folder, name);
    const imported = bundle[file];
    const needed = withImports(file, bundle);
    for (const [, path] of imported?.type === 'chunk' ? imported.code.matchAll(PREFAB) : [])
      withImports(prefabs.get(path) ?? '', bundle, needed);
    const others = [...needed].filter((other) => other !== file && !loaded.has(other));
    const names = [name, ...others.map((other) => `./${posix.relative(folder, other)}`)];
    const [first, ...more] = names.map((each) => JSON.stringify(each));
    return `window.loadCode(${[first, 'import.meta.url', ...more]})`;
  });
}

/** Inlines `boot.js` in the page and lets it load all scripts. */
export function pagePlugin(): Plugin {
  return {
    name: 'page-boot',
    apply: 'build',
    generateBundle(_options, bundle) {
      const prefabs = prefabScripts(bundle);
      for (const chunk of Object.values(bundle)) {
        if (chunk.type === 'chunk') chunk.code = replaceImports(chunk, bundle, prefabs);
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
