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
  // In this very process, so that whoever ends it ends the server.
  const { register } = await import('tsx/esm/api');
  register();
  await import('../../server/main.ts');
}

if (process.env.npm_lifecycle_event) {
  // The shell between npm and us passes no signals on. When it is gone, nobody is left who could end the server.
  const shell = process.ppid;
  setInterval(() => process.ppid === shell || process.kill(process.pid, 'SIGTERM'), 500).unref();
}
