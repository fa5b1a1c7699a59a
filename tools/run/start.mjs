import { installPackages, must } from './install.mjs';

installPackages();
must('npx', ['tsx', 'server/main.ts', ...process.argv.slice(2)]);
