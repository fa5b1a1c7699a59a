import { installPackages, must } from './install.mjs';

installPackages();
must('npx', ['tsx', 'tools/build/site.ts']);
