/**
 * Builds the game's pages for developers, within a second and in spite of half-written files. Runs in plain Node, as
 * the bundler starts slowly with a TypeScript loader: `node tools/run/devPages.mjs FOLDER`.
 */
import { existsSync, readFileSync } from 'node:fs';
import { basename, join, relative } from 'node:path';
import { build, normalizePath, parseSync } from 'vite';
import { root } from './install.mjs';

/** Prefix in the ids of missing files. */
const MISSING = '\0missing:';

const SOURCES = ['src', 'assets'].map((name) => normalizePath(join(root, name)));

const errorModule = (text) => `console.error(${JSON.stringify(text)});\nexport {};`;

/**
 * Replaces missing and broken files by empty modules that log an error, so a half-written file doesn't stop the whole
 * game. Code that uses such a file fails when it runs.
 */
const faultTolerance = {
  name: 'forgiving',
  enforce: 'pre',
  async resolveId(spec, importer, options) {
    if (!importer || !/^[.#]/.test(spec)) return undefined;
    const found = await this.resolve(spec, importer, { ...options, skipSelf: true }).catch(() => null);
    const isThere = found && (found.id.startsWith('\0') || existsSync(found.id.split('?')[0]));
    return isThere ? found : `${MISSING}${spec} (wanted by ${relative(root, importer)})`;
  },
  load(id) {
    if (id.startsWith(MISSING)) return errorModule(`Not there yet: ${id.slice(MISSING.length)}`);
    if (!SOURCES.some((folder) => id.startsWith(folder))) return undefined;
    if (!id.endsWith('.ts')) return undefined;
    const code = readFileSync(id, 'utf8');
    const [error] = parseSync(id, code).errors;
    return error
      ? errorModule(`Broken: ${relative(root, id)}: ${error.message}${error.codeframe ?? ''}`)
      : code;
  },
};

const [, , folder] = process.argv;

/**
 * Reloads the page when there is a new build. Runs before all other scripts, so it works in a page with broken code,
 * too.
 */
function reloadOnChange(currentBuild) {
  // Pages in automated tests aren't reloaded.
  if (navigator.webdriver) return;
  setInterval(async () => {
    const reply = await fetch('made.txt').catch(() => undefined);
    if (reply?.ok && (await reply.text()) !== currentBuild) location.reload();
  }, 1000);
}

const reloadPlugin = {
  name: 'following',
  transformIndexHtml: () => [
    {
      tag: 'script',
      children: `(${reloadOnChange})(${JSON.stringify(basename(folder))})`,
      injectTo: 'head-prepend',
    },
  ],
};

const bundle = (plugins) =>
  build({
    root,
    configFile: join(root, 'vite.config.ts'),
    mode: 'development',
    logLevel: 'silent',
    plugins: [reloadPlugin, ...plugins],
    build: {
      outDir: folder,
      // Art and tables are written there at the same time.
      emptyOutDir: false,
      minify: false,
      reportCompressedSize: false,
      rolldownOptions: {
        shimMissingExports: true,
        // One file for all libraries. Split up, some of them start in the wrong order.
        output: {
          codeSplitting: { groups: [{ name: 'shared-libraries', test: /node_modules/, priority: 1 }] },
        },
      },
    },
  });

process.env.NODE_ENV = 'development';
await bundle([]).catch(() => bundle([faultTolerance]));
