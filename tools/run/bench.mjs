import { installBrowser, installPackages, must } from './install.mjs';

installPackages();
installBrowser();
must('npx', ['tsx', 'tools/bench/main.ts', ...process.argv.slice(2)]);
