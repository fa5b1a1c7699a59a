/** Runs the developers' server, and replaces it by a new one after each change. */
import { spawn } from 'node:child_process';
import { watch } from 'node:fs';
import { join } from 'node:path';
import { root } from './install.mjs';

const SOURCES = ['src', 'assets', 'tables', 'server', 'tools', 'index.html', 'vite.config.ts'];
/** Milliseconds without a change until a new server starts, as editors and tools write several files at once. */
const QUIET_TIME = 300;

/** The running server, and the one that will replace it. */
let current;
let next;
/** Whether files have changed since `next` was started. */
let isNextOutdated = false;
let closing = false;

const stop = (child) =>
  new Promise((resolve) => {
    if (!child || child.exitCode !== null || child.signalCode) return resolve();
    child.once('exit', resolve);
    // A running server saves the last changes once it is disconnected. On Windows a signal would end it at once.
    if (child === next) child.kill();
    else if (child.connected) child.disconnect();
  });

/** Starts a new server. The old one runs until the new one is ready, so broken code doesn't stop the game. */
function startNext() {
  // A starting server isn't stopped by a change. When changes are frequent, it would never get ready.
  isNextOutdated = Boolean(next);
  if (isNextOutdated) return;
  const args = ['--import', 'tsx', 'server/main.ts', ...process.argv.slice(2)];
  const child = spawn(process.execPath, args, { cwd: root, stdio: ['ignore', 'inherit', 'inherit', 'ipc'] });
  next = child;
  const end = () => {
    next = undefined;
    if (isNextOutdated) startNext();
  };
  child.once('message', async () => {
    const old = current;
    current = child;
    await stop(old);
    if (child.connected) child.send('go');
    end();
  });
  child.once('exit', (code) => {
    if (closing) return;
    if (current === child) current = undefined;
    if (code && !current) console.log('The server has ended. The next change starts it again.');
    if (next === child) end();
  });
}

let timer;
for (const name of SOURCES) {
  watch(join(root, name), { recursive: true }, () => {
    clearTimeout(timer);
    timer = setTimeout(startNext, QUIET_TIME);
  });
}
startNext();

for (const signal of ['SIGTERM', 'SIGINT']) {
  process.on(signal, async () => {
    if (closing) return;
    closing = true;
    await Promise.all([stop(next), stop(current)]);
    process.exit(0);
  });
}
