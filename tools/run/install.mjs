/** Installs what a fresh clone lacks. Plain Node, as no package is installed when it runs. */
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = join(dirname(fileURLToPath(import.meta.url)), '../..');

/** Runs a script of the project or of a package, and returns its exit code. `node` may be another version of Node. */
export function run(script, args = [], { node = process.execPath, ...options } = {}) {
  const loader = script.endsWith('.ts') ? ['--import', 'tsx'] : [];
  const command = [...loader, script, ...args];
  return spawnSync(node, command, { cwd: root, stdio: 'inherit', ...options }).status ?? 1;
}

/** Runs a script, and ends this process if it fails. */
export function runOrExit(script, args, options) {
  const code = run(script, args, options);
  if (code) process.exit(code);
}

/** Installs the packages when they are missing or the lock file has changed. */
export function installPackages() {
  const lockHash = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex');
  const lockHashFile = join(root, 'node_modules/.installed');
  if (existsSync(lockHashFile) && readFileSync(lockHashFile, 'utf8') === lockHash) return;
  console.log('Installing packages …');
  // `ci` would first delete the packages, which other processes may be using.
  const command = existsSync(join(root, 'node_modules')) ? 'install' : 'ci';
  // Windows finds npm only through a shell.
  const { status } = spawnSync(`npm ${command} --include=dev --no-audit --no-fund --loglevel=error`, {
    cwd: root,
    shell: true,
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  if (status !== 0) process.exit(status ?? 1);
  writeFileSync(lockHashFile, lockHash);
}

/** What a program prints, or undefined if it is missing or fails. */
function outputOf(command, ...args) {
  const { status, stdout } = spawnSync(command, args, { encoding: 'utf8' });
  return status === 0 ? stdout.trim() : undefined;
}

/** Path of the browser that CHROMIUM names, or of one that is installed. */
const findBrowser = () =>
  process.env.CHROMIUM ||
  ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
    // Some systems have a command of this name that only says where to get the browser.
    .filter((name) => outputOf(name, '--version'))
    .map((name) => outputOf('which', name))[0];

// Only Linux may come without one.
const hasChineseFont = () => process.platform !== 'linux' || outputOf('fc-list', ':lang=zh');

/**
 * Installs a browser and a font for Chinese where they are missing, and names the browser in CHROMIUM. Without a name,
 * Playwright starts its own.
 */
export function installBrowser() {
  const mayUseApt = process.getuid?.() === 0 && outputOf('which', 'apt-get');
  const missing = [findBrowser() ? [] : 'chromium', hasChineseFont() ? [] : 'fonts-noto-cjk'].flat();
  if (mayUseApt && missing.length) installByApt(missing);
  process.env.CHROMIUM = findBrowser() ?? '';
  if (!process.env.CHROMIUM) {
    const options = ['--only-shell', ...(mayUseApt ? ['--with-deps'] : [])];
    if (run('node_modules/playwright-core/cli.js', ['install', ...options, 'chromium']))
      exit('The browser tests need Chromium: install it, or name a browser in CHROMIUM.');
  }
  if (!hasChineseFont()) exit('The browser tests need a font for Chinese, such as fonts-noto-cjk.');
}

function installByApt(packages) {
  console.log(`Installing ${packages.join(' and ')} …`);
  const options = { stdio: 'ignore', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } };
  spawnSync('apt-get', ['update'], options);
  // One by one, as not every system with apt has a package of the browser.
  for (const name of packages)
    spawnSync('apt-get', ['install', '-y', '--no-install-recommends', name], options);
}

function exit(message) {
  console.error(message);
  process.exit(1);
}
