import { installPackages, runOrExit } from './install.mjs';

installPackages();
runOrExit('npx', ['tsx', 'tools/build/site.ts']);
