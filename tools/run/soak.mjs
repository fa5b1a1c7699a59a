/** Runs the long tests: `npm run soak`, or `npm run soak -- journey` for the files with this name. */
import { playSite } from './playSite.mjs';

playSite('tests/soak.config.ts');
