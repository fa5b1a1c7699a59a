import { installBrowser, installPackages, runOrExit } from './install.mjs';

installPackages();
installBrowser();
runOrExit('tools/bench/main.ts', process.argv.slice(2));
