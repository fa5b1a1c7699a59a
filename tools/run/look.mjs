import { installBrowser, installPackages, run } from './install.mjs';

installPackages();
installBrowser();
process.exit(run('tools/look/main.ts', process.argv.slice(2)));
