/** Installs what a fresh clone lacks. Plain Node, as no package is installed when it runs. */
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = join(dirname(fileURLToPath(import.meta.url)), '../..');

/** Runs a command in the project and returns its exit code. */
export function run(command, args, options = {}) {
  const { status } = spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options });
  return status ?? 1;
}

/** Runs a command in the project, and ends this process if it fails. */
export function runOrExit(command, args, options) {
  const code = run(command, args, options);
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
  runOrExit('npm', [command, '--include=dev', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  writeFileSync(lockHashFile, lockHash);
}

function has(command, args) {
  const { status, stdout } = spawnSync(command, args, { encoding: 'utf8' });
  return status === 0 && stdout.trim() !== '';
}

/** Installs a browser and a font for Chinese if this user may. Else prints what is missing, and ends the process. */
export function installBrowser() {
  const missing = [];
  const browsers = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
  if (!process.env.CHROMIUM && !browsers.some((name) => has('which', [name]))) missing.push('chromium');
  if (!has('fc-list', [':lang=zh'])) missing.push('fonts-noto-cjk');
  if (!missing.length) return;
  const mayInstall = process.getuid?.() === 0 && has('which', ['apt-get']);
  if (mayInstall) {
    console.log(`Installing ${missing.join(' and ')} …`);
    const quiet = { stdio: 'ignore', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } };
    run('apt-get', ['update'], quiet);
    if (run('apt-get', ['install', '-y', '--no-install-recommends', ...missing], quiet) === 0) return;
  }
  console.error(
    `The browser tests need ${missing.join(' and ')}: install them, or name a browser in CHROMIUM.`,
  );
  process.exit(1);
}
