/** Runs the developers' server, and puts a fresh one in its place with every change. */
import { spawn } from 'node:child_process';
import { watch } from 'node:fs';
import { join } from 'node:path';
import { root } from './install.mjs';

const SOURCES = ['src', 'assets', 'tables', 'server', 'tools', 'index.html', 'vite.config.ts'];
/** Milliseconds without a change before it starts: editors and tools write several files at once. */
const CALM = 300;

/** The one that serves, and the one that gets ready. */
let serving;
let coming;
/** Something has changed since that one began. */
let isLate = false;
let closing = false;

const gone = (child) =>
  new Promise((resolve) => {
    if (!child || child.exitCode !== null || child.signalCode) resolve();
    else child.once('exit', resolve).kill('SIGTERM');
  });

/** The old one serves until the new one is ready: code that doesn't even load takes nothing away. */
function begin() {
  // Where several people write at once, it would never get ready if each change stopped it.
  isLate = Boolean(coming);
  if (isLate) return;
  const args = ['--import', 'tsx', 'server/main.ts', ...process.argv.slice(2)];
  const child = spawn(process.execPath, args, { cwd: root, stdio: ['ignore', 'inherit', 'inherit', 'ipc'] });
  coming = child;
  const end = () => {
    coming = undefined;
    if (isLate) begin();
  };
  child.once('message', async () => {
    const old = serving;
    serving = child;
    await gone(old);
    if (child.connected) child.send('go');
    end();
  });
  child.once('exit', (code) => {
    if (closing) return;
    if (serving === child) serving = undefined;
    if (code && !serving) console.log('The server has ended. The next change starts it again.');
    if (coming === child) end();
  });
}

let calm;
for (const name of SOURCES) {
  watch(join(root, name), { recursive: true }, () => {
    clearTimeout(calm);
    calm = setTimeout(begin, CALM);
  });
}
begin();

for (const signal of ['SIGTERM', 'SIGINT']) {
  process.on(signal, async () => {
    if (closing) return;
    closing = true;
    await Promise.all([gone(coming), gone(serving)]);
    process.exit(0);
  });
}
