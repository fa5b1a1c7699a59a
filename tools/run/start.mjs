import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { installPackages, root } from './install.mjs';

if (process.argv.includes('--help')) {
  process.stdout.write(readFileSync(join(root, 'server/usage.txt')));
  process.exit();
}
installPackages();
if (process.argv.includes('--dev')) await import('./watch.mjs');
else {
  // Runs in this process, so ending it ends the server.
  const { register } = await import('tsx/esm/api');
  register();
  await import('../../server/main.ts');
}

if (process.env.npm_lifecycle_event) {
  // The shell that npm starts passes no signals on, so the server ends when that shell is gone.
  const shell = process.ppid;
  setInterval(() => process.ppid === shell || process.kill(process.pid, 'SIGTERM'), 500).unref();
}
