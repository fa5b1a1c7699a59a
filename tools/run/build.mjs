import { installPackages, runOrExit } from './install.mjs';

installPackages();
runOrExit('tools/build/site.ts');
