/** The long runs: `npm run soak`, or `npm run soak -- journey` for those whose file bears the name. */
import { installBrowser, installPackages, must } from './install.mjs';

installPackages();
installBrowser();
must('npx', ['tsx', 'tools/settings/make.ts']);
must('npx', ['vitest', 'run', '--config', 'tests/soak.config.ts', ...process.argv.slice(2)]);
