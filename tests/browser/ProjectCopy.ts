import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, existsSync, mkdtempSync, rmSync, statSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const root = join(import.meta.dirname, '../..');
const COPIED = [
  'package.json',
  'index.html',
  'tsconfig.json',
  'vite.config.ts',
  'settings.local.json',
  'src',
  'assets',
  'server',
  'tables',
  'tools',
  // The generated art, so that only changed pictures are drawn again
  'build/art-inputs.txt',
  'build/assets',
];

/** A copy of the project with the files of a further feature added. */
export class ProjectCopy {
  readonly folder = mkdtempSync(join(tmpdir(), 'copy-'));
  private server: ChildProcess | undefined;

  /** `feature`: folder whose files have the same paths as they would have in the project. */
  constructor(feature: string) {
    const isNew = (from: string, to: string) => {
      if (existsSync(to) && statSync(from).isFile())
        throw new Error(`${from} would replace a file of the project`);
      return true;
    };
    // Without a filter, `cpSync` fails on Windows in folders whose names aren't plain ASCII.
    const options = { recursive: true, filter: isNew };
    for (const path of COPIED) {
      const from = join(root, path);
      if (existsSync(from)) cpSync(from, join(this.folder, path), options);
    }
    symlinkSync(join(root, 'node_modules'), join(this.folder, 'node_modules'), 'junction');
    cpSync(join(root, feature), this.folder, options);
  }

  /** Builds the copy and starts its server, with the options of `npm start`. Returns the server's address. */
  async start(...options: string[]): Promise<string> {
    const args = ['--import', 'tsx', 'server/main.ts', '--dev', '--port', '0', ...options];
    this.server = spawn(process.execPath, args, { cwd: this.folder, stdio: ['ignore', 'pipe', 'inherit'] });
    let output = '';
    return new Promise((resolve, reject) => {
      this.server?.stdout?.on('data', (text) => {
        output += text;
        const [address] = /http:\S+/.exec(output) ?? [];
        if (address) resolve(address);
      });
      this.server?.once('exit', () => reject(new Error(`The copy's server has ended: ${output}`)));
    });
  }

  async close(): Promise<void> {
    if (this.server && this.server.exitCode === null) {
      const end = once(this.server, 'exit');
      this.server.kill();
      await end;
    }
    rmSync(this.folder, { recursive: true, force: true });
  }
}
