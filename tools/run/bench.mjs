import { installBrowser, installPackages, runOrExit } from './install.mjs';

installPackages();
installBrowser();
runOrExit('npx', ['tsx', 'tools/bench/main.ts', ...process.argv.slice(2)]);
