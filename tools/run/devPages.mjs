/**
 * Builds the game's pages for developers: in a second, and around what somebody is still writing.
 * `node tools/run/devPages.mjs FOLDER`: plain Node, as the bundler starts slowly behind a loader.
 */
import { existsSync, readFileSync } from 'node:fs';
import { basename, join, relative } from 'node:path';
import { build, parseSync } from 'vite';
import { root } from './install.mjs';

/** Marks what stands in for a file that isn't there yet. */
const MISSING = '\0missing:';

const complaint = (text) => `console.error(${JSON.stringify(text)});\nexport {};`;

/**
 * One half-written file must not take the whole game away: it counts as empty, and the page's console names it. What
 * needs it fails when it is used.
 */
const forgiving = {
  name: 'forgiving',
  enforce: 'pre',
  async resolveId(spec, importer, options) {
    if (!importer || !/^[.#]/.test(spec)) return undefined;
    const found = await this.resolve(spec, importer, { ...options, skipSelf: true }).catch(() => null);
    const isThere = found && (found.id.startsWith('\0') || existsSync(found.id.split('?')[0]));
    return isThere ? found : `${MISSING}${spec} (wanted by ${relative(root, importer)})`;
  },
  load(id) {
    if (id.startsWith(MISSING)) return complaint(`Not there yet: ${id.slice(MISSING.length)}`);
    if (!id.startsWith(join(root, 'src')) && !id.startsWith(join(root, 'assets'))) return undefined;
    if (!id.endsWith('.ts')) return undefined;
    const code = readFileSync(id, 'utf8');
    const [error] = parseSync(id, code).errors;
    return error
      ? complaint(`Broken: ${relative(root, id)}: ${error.message}${error.codeframe ?? ''}`)
      : code;
  },
};

const [, , folder] = process.argv;

/** Runs in the page before everything else, so that also one which broke halfway through a change comes back. */
function follow(mine) {
  // One that a program drives stays as it is.
  if (navigator.webdriver) return;
  setInterval(async () => {
    const reply = await fetch('made.txt').catch(() => undefined);
    if (reply?.ok && (await reply.text()) !== mine) location.reload();
  }, 1000);
}

const following = {
  name: 'following',
  transformIndexHtml: () => [
    { tag: 'script', children: `(${follow})(${JSON.stringify(basename(folder))})`, injectTo: 'head-prepend' },
  ],
};

const bundle = (plugins) =>
  build({
    root,
    configFile: join(root, 'vite.config.ts'),
    mode: 'development',
    logLevel: 'silent',
    plugins: [following, ...plugins],
    build: {
      outDir: folder,
      // Art and tables come there at the same time.
      emptyOutDir: false,
      minify: false,
      reportCompressedSize: false,
      rolldownOptions: {
        shimMissingExports: true,
        // In one file: spread over several, the libraries start in a wrong order here and there.
        output: {
          codeSplitting: { groups: [{ name: 'shared-libraries', test: /node_modules/, priority: 1 }] },
        },
      },
    },
  });

process.env.NODE_ENV = 'development';
await bundle([]).catch(() => bundle([forgiving]));
